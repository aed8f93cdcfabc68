/*
 * Starts a one-screen app inside the usual stack of providers: gestures, Redux with saved state,
 * bottom sheets and navigation. The store is created and its saved state starts loading while the
 * module runs, before the root component is registered. The gate then holds back everything inside
 * it until that loading is done, so the text 'Bare' appears only after a full round through
 * storage.
 */
import { BottomSheetModalProvider } from '@gorhom/bottom-sheet';
import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { combineReducers, configureStore, createSlice } from '@reduxjs/toolkit';
import { registerRootComponent } from 'expo';
import { Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { Provider } from 'react-redux';
import { persistReducer, persistStore } from 'redux-persist';
import { PersistGate } from 'redux-persist/integration/react';
import storage from 'redux-persist/lib/storage';

/**
 * Has no reducers, so the count stays 0. It gives the store one slice to save and restore.
 */
const visits = createSlice({ name: 'visits', initialState: { count: 0 }, reducers: {} });
const store = configureStore({
  reducer: persistReducer(
    { key: 'bare', storage },
    combineReducers({ [visits.name]: visits.reducer }),
  ),
  // The actions of redux-persist carry functions, which the toolkit's check would report as not
  // serializable.
  middleware: getDefaults => getDefaults({ serializableCheck: false }),
});
const persistor = persistStore(store);
const Stack = createNativeStackNavigator();

function BareScreen() {
  // The value stays 1, so nothing visibly moves, yet the screen still sets up a shared value and
  // an animated style.
  const opacity = useSharedValue(1);
  const style = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return (
    <Animated.View style={style}>
      <Text>Bare</Text>
    </Animated.View>
  );
}

/** The smallest app with the wallet's libraries. `npm run bench` compares the wallet's start with it. */
function BareApp() {
  return (
    <GestureHandlerRootView>
      <Provider store={store}>
        <PersistGate persistor={persistor}>
          <BottomSheetModalProvider>
            <NavigationContainer>
              <Stack.Navigator screenOptions={{ headerShown: false }}>
                <Stack.Screen name="Bare" component={BareScreen} />
              </Stack.Navigator>
            </NavigationContainer>
          </BottomSheetModalProvider>
        </PersistGate>
      </Provider>
    </GestureHandlerRootView>
  );
}

registerRootComponent(BareApp);
