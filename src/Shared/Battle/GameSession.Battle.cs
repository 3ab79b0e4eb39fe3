namespace MORV.Shared;

public partial class GameSession
{
    public CombatSettings CombatSettings => Settings<CombatSettings>(MORVConsts.COMBAT_SETTINGS_TID);
}

public partial class ConsoleSwitches
{
    /// <summary>Whether the player chooses for both sides.</summary>
    public bool CSRControlAllUnits { get; set; }

    public bool CSRIgnoreCooldowns { get; set; }
    public bool CSRIgnoreDamage { get; set; }
    public bool CSRIgnoreStun { get; set; }

    /// <summary>Replaces an encounter's limit of boss turns; -1 for no change.</summary>
    public int CSRBossTurns { get; set; } = -1;

    /// <summary>Whether every battle is won at its first turn.</summary>
    public bool AutoWinCombat { get; set; }

    public bool ChangeBattles => CSRControlAllUnits || CSRIgnoreCooldowns || CSRIgnoreDamage || CSRIgnoreStun || CSRBossTurns != -1;
}
