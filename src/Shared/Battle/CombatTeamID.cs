namespace MORV.Shared;

/// <summary>A side of a battle.</summary>
public enum CombatTeamID { Invalid = -1, All, Player, Enemy }

/// <summary>Which of a fighter's sides is meant: the one it came with, or the one it fights for now.</summary>
public enum TeamSelector { Original, Current }
