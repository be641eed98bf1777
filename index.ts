// First of all: it brings what loads code later, which the entry already does.
import 'expo';
import './src/app/entry';
