#pragma once

class Machine;

// Electricity goes through a machine: it stands still for eight seconds, and a bomb is charged with it.
void short_circuit(Machine& machine);
