// Classes of the battle's state that share a name with others.
global using BattleAction = Tovren.State.Action;
global using Action = System.Action;
