namespace MORV.Shared;

/// <summary>A side of a battle.</summary>
public enum CombatTeamID { Invalid = -1, All, Player, Enemy }

/// <summary>Selects the side on which a fighter started, or the one for which it fights now.</summary>
public enum TeamSelector { Original, Current }
