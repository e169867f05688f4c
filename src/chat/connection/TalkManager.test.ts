import { testConnection } from './connectionCases';

testConnection();
