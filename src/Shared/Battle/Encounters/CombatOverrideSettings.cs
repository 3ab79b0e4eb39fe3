namespace MORV.Shared;

/// <summary>A battle set up by a designer, with fixed teams and runes and the console's switches.</summary>
[CreateETLObjectType("combatoverridesettings")]
public sealed class CombatOverrideSettings : TemplateObject
{
    // Notes for designers: the progress of the player for whom this battle is meant.
    public string? m_designNotes;
    private readonly int m_unlockToCampaignBoard;

    // The level and the balances of that player. The developer console can set them.
    private readonly int m_playerLevel;
    [ReorderableListField] private readonly List<CurrencyAmount> m_currencyAmounts = [];

    public CombatantList m_playerCombatantsList = new();
    public CombatantList m_enemyCombatantsList = new();

    /// <summary>Runes that replace those of the game mode. If the list is empty, the battle has no runes.</summary>
    [TemplateIDField(typeof(RuneTemplate))] private readonly List<int> m_runes = [];

    public bool m_overrideEncounterCardWaves = true;
    public bool m_controlAllUnits;
    public bool m_ignoreCooldowns;
    public bool m_ignoreDamage;

    public int UnlockToCampaignBoard => m_unlockToCampaignBoard;
    public int PlayerLevel => m_playerLevel;
    public IReadOnlyList<CurrencyAmount> CurrencyAmounts => m_currencyAmounts;
    public IReadOnlyList<int> Runes => m_runes;
    public IReadOnlyList<CombatantInstanceInfo> PlayerCombatants => m_playerCombatantsList.Combatants;
    [PublicAPI] public List<int> CombatantTIDs => [.. m_enemyCombatantsList.Combatants.Select(enemy => enemy.m_combatantTID)];
    public bool OverrideEncounterCardWaves => m_overrideEncounterCardWaves && m_enemyCombatantsList.Combatants.Count > 0;

    /// <summary>Whether more than the runes are set. With runes alone it is an ordinary battle.</summary>
    public bool IsStaged =>
        PlayerCombatants.Count > 0 || OverrideEncounterCardWaves || m_controlAllUnits || m_ignoreCooldowns || m_ignoreDamage;

    /// <summary>Creates the team that fights for the player, or returns null if the player chooses it.</summary>
    public CombatTeam? CreatePlayerTeam(GameSession session) =>
        PlayerCombatants.Count > 0 ? m_playerCombatantsList.ToTeam<CombatTeam>(session) : null;

    public CombatantInstanceInfo? GetCombatantEntry(bool playerSide, int positionIndex) =>
        (playerSide ? m_playerCombatantsList : m_enemyCombatantsList).Combatants.ElementAtOrDefault(positionIndex);

    [PublicAPI]
    public ProgressionSaveData? GetCombatantProgressionData(bool playerSide, int positionIndex) =>
        GetCombatantEntry(playerSide, positionIndex)?.GetCombatantProgressionSaveData();

    /// <summary>Sets the console's switches, which stay set for later battles. Simulations can't ignore damage, or they would never end.</summary>
    public void SetCombatVars(ConsoleSwitches switches, bool isSimulation)
    {
        switches.CSRControlAllUnits = m_controlAllUnits;
        switches.CSRIgnoreCooldowns = m_ignoreCooldowns;
        switches.CSRIgnoreDamage = m_ignoreDamage && !isSimulation;
    }
}
