namespace MORV.Client;

/// <summary>One stage of the ziggurat. Its rows are recreated whenever the guild's data changes.</summary>
public abstract class ZigguratTabPanelBase : Component
{
    [FromLayout, TemplateIDField] protected readonly int m_enemyEntryTID;

    private readonly Dictionary<int, float> m_healthDictWork = [];
    private readonly List<ZigguratEncounterPlayerSaveData> m_playerDataWork = [];

    protected CollectedZigguratActivityData? m_activityData;

    public abstract void Refresh();

    public void RefreshActivityData()
    {
        m_activityData = MORVGuildManager.Instance.ZigguratActivityData;
        Refresh();
    }

    /// <summary>Returns another member who is fighting the enemy, or null if nobody else is.</summary>
    public static string? GetAttackingPlayerID(ZigguratEncounterSaveData? encounterData) =>
        GuildEvents.Instance.GetOtherAttackingPlayers(encounterData?.m_encounterGUID ?? "").FirstOrDefault();

    /// <param name="showEncounterInProgress">Whether to warn the player if another member is already fighting the enemy.</param>
    public ZigguratEnemyEntry? CreateEnemyEntry(
        int entryTID, SceneObject entryAnchor, CharacterEntry.EntryInitData initData, CombatPhaseInitInfo combatInitInfo,
        bool showEncounterInProgress)
    {
        if (combatInitInfo.Owner is not ZigguratEncounterOwner { Encounter: { } encounter }
            || GameObjectPool.GetFromPool<ZigguratEnemyEntry>(entryTID, entryAnchor) is not { } entry)
            return null;
        entry.Owner.IsActive = true;
        entry.Initialize(combatInitInfo, initData, encounter, showEncounterInProgress, GetAttackingPlayerID(encounter) ?? "");
        return entry;
    }

    /// <summary>Sets the enemy's health to what the guild has left of it.</summary>
    /// <returns>The remaining fraction of its health; -1 if there is no such enemy.</returns>
    public float UpdateHPForHighlightedCharacter(
        ZigguratEncounterSaveData? saveData, int highlightPosition, CombatantInstance? highlightInstance)
    {
        if (saveData is null || highlightInstance?.SaveData is not { } record || m_activityData is null)
            return -1;
        m_activityData.GetCurrentHealthPercentages(saveData.m_encounterGUID, m_healthDictWork, m_playerDataWork);
        var fraction = Math.Max(m_healthDictWork.GetValueOrDefault(highlightPosition, 1), 0);
        record.m_remainingHealthPerc = fraction;
        highlightInstance.StatsContainer?.EvaluateStats(fraction);
        return fraction;
    }

    protected override void OnActivated()
    {
        Listen(typeof(MORVGuildManager), nameof(MORVGuildManager.OnZigguratActivityUpdated), RefreshActivityData);
        RefreshActivityData();
    }

    /// <summary>Prepares the fight for an encounter, and finds its main enemy.</summary>
    /// <returns>Null if the encounter no longer exists, or has no main enemy.</returns>
    protected static (CombatPhaseInitInfo InitInfo, CombatantInstance Enemy, int Position)? SetUp(ZigguratEncounterSaveData encounter)
    {
        var initInfo = CombatPhaseInitInfo.CreateZigguratFightInitInfo(Session, encounter, ZigguratHelper.GetTeam(Session));
        return initInfo.EncounterCard is not null
            && ZigguratHelper.GetHighlightedCharacterInfo(Session, initInfo, encounter, out var position) is { } enemy
            ? (initInfo, enemy, position)
            : null;
    }
}
