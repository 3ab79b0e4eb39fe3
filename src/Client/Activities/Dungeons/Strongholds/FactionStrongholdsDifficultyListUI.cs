namespace MORV.Client;

/// <summary>The levels of a stronghold, with its faction's emblem.</summary>
public sealed class FactionStrongholdsDifficultyListUI : DungeonDifficultyListUI
{
    [FromLayout] private readonly FactionSelector? m_factionSelector;

    public override void Initialize(DungeonTemplate template, int recommendedHeroesTID)
    {
        base.Initialize(template, recommendedHeroesTID);
        m_icon?.ApplySprite(template.DisplaySpriteTID);
        if (template.Type is FactionStrongholdData kind)
            m_factionSelector?.SelectFaction(kind.FactionTID);
    }

    /// <summary>Returns when the stronghold opens next, because that is when its attempts are renewed.</summary>
    protected override DateTime FindNextTries(DungeonTemplate dungeon)
    {
        var next = base.FindNextTries(dungeon);
        while (!dungeon.DayOfTheWeekMatchesSchedule(next.DayOfWeek))
            next = next.AddDays(1);
        return next;
    }
}

/// <summary>Adds the level's rewards. Every fifth level has a boss, who is shown larger.</summary>
public sealed class FactionStrongholdsDifficultyLevelExtension() : RewardingDifficultyLevelExtension(INV_ITEM_UI_MARKER)
{
    public const string INV_ITEM_UI_MARKER = nameof(FactionStrongholdsDifficultyLevelExtension);

    private const int LEVELS_FOR_EACH_BOSS = 5;

    [FromLayout, TemplateIDField] private readonly int m_minibossCharacterEntryTID, m_bossCharacterEntryTID;

    public override int GetEnemeyEntryOverride(int difficultyLevel) =>
        difficultyLevel % LEVELS_FOR_EACH_BOSS == LEVELS_FOR_EACH_BOSS - 1 ? m_bossCharacterEntryTID : m_minibossCharacterEntryTID;
}

/// <summary>Shows the one of several objects that belongs to a faction, and the faction's name.</summary>
public sealed class FactionSelector : Component
{
    [FromLayout] private readonly Label? m_factionName;
    [FromLayout] private readonly List<FactionPair> m_factionObjects = [];

    /// <summary>Does nothing if the id isn't a faction's.</summary>
    public void SelectFaction(int factionTID)
    {
        if (!Session.GameSettings.IsFactionDescriptor(factionTID))
            return;
        foreach (var pair in m_factionObjects)
            pair.Owner.IsActive = pair.m_tid == factionTID;
        m_factionName.SetText(Session.Loader.LoadAsset<DescriptorTemplate>(factionTID)?.DisplayName);
    }

    /// <summary>Marks an object as belonging to a faction.</summary>
    public sealed class FactionPair : Component
    {
        [FromLayout, TemplateIDField(typeof(FactionDescriptorTemplate))] public readonly int m_tid;
    }
}
