/*
 * Makes a native stack navigator whose routes may each take an object of params or none.
 */
import { createNativeStackNavigator } from '@react-navigation/native-stack';

export const createStack = () => createNativeStackNavigator<Record<string, object | undefined>>();
