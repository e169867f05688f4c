// The least that an app like ours needs: a store that outlives the page, navigation and one list.
import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { configureStore, createSlice } from '@reduxjs/toolkit';
import { registerRootComponent } from 'expo';
import { useEffect } from 'react';
import { FlatList, Text } from 'react-native';
import { Provider, useDispatch, useSelector } from 'react-redux';
import { persistReducer, persistStore } from 'redux-persist';
import { PersistGate } from 'redux-persist/integration/react';

type Tile = { _id: string; name: string };

const society = createSlice({
  name: 'society',
  initialState: { tiles: [] as Tile[] },
  reducers: { load: (_, { payload }: { payload: Tile[] }) => ({ tiles: payload }) },
});
/**
 * The slice is the whole root state, so selectors read `state.tiles` with no slice name in
 * between.
 */
const store = configureStore({
  reducer: persistReducer({ key: 'bare', storage: AsyncStorage }, society.reducer),
  // Redux-persist sends actions that carry functions, which the serializable check would report.
  middleware: (getDefault) => getDefault({ serializableCheck: false, immutableCheck: false }),
});
/**
 * Reading the stored state back starts here, while the module loads and before the first render.
 */
const persistor = persistStore(store);
const Stack = createNativeStackNavigator();

function Society() {
  const tiles = useSelector((state: { tiles: Tile[] }) => state.tiles);
  const dispatch = useDispatch();
  useEffect(() => {
    fetch(`${new URLSearchParams(location.search).get('demo')}/api/events/latest/grid`)
      .then((answer) => answer.json())
      .then((grid) => dispatch(society.actions.load(grid.filter(({ name }: Tile) => name))));
  }, [dispatch]);
  return (
    <FlatList
      data={tiles}
      keyExtractor={({ _id }) => _id}
      renderItem={({ item }) => <Text testID="tile">{item.name}</Text>}
    />
  );
}

// Without a `loading` element the gate renders nothing until the stored state is back, so the
// first list drawn already holds the tiles of an earlier visit.
registerRootComponent(() => (
  <Provider store={store}>
    <PersistGate persistor={persistor}>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Society" component={Society} />
        </Stack.Navigator>
      </NavigationContainer>
    </PersistGate>
  </Provider>
));
