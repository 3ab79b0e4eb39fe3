namespace MORV.Client;

/// <summary>All details of a fighter, hero or enemy, at the moment when the screen is opened. The battle continues behind it.</summary>
public sealed class InCombatCharacterInspectorUI : Component
{
    [FromLayout] private readonly AppearanceVisualPanel m_appearancePanel = null!;
    [FromLayout] private readonly Label m_levelText = null!, m_healthText = null!;

    [FromLayout] private readonly ProgressionVisual m_rankVisual = null!;

    /// <summary>False in the layout without the rank.</summary>
    [FromLayout] private readonly bool m_showsRank = true;

    [FromLayout] private readonly DescriptorVisual m_elementVisual = null!, m_classVisual = null!, m_factionVisual = null!;
    [FromLayout] private readonly CombatantPowerRatingEntry m_powerEntry = null!;

    /// <summary>Replaces the lists of a fighter who is only known from a record.</summary>
    [FromLayout] private readonly SceneObject m_unknownNote = null!;

    [FromLayout] private readonly EntryListElement m_augmentAnchor = null!, m_skillAnchor = null!, m_talentAnchor = null!, m_statAnchor = null!;
    [FromLayout, TemplateIDField] private readonly int m_augmentEntryTID, m_skillEntryTID, m_talentEntryTID, m_statEntryTID;

    /// <summary>Does nothing if the entry is empty. The fighter's rank is only shown if the entry shows it.</summary>
    public static void OpenUI(CharacterEntry? entry)
    {
        if (entry?.InitData is not { } data)
            return;
        var settings = MORVUISettings.Instance;
        UIManager.OpenTracked<InCombatCharacterInspectorUI>(
            entry.IsShowingRank ? settings.InCombatCharacterInspectorUITID : settings.InCombatCharacterInspectorNoRankUITID)?.Initialize(data);
    }

    [FromLayout]
    public void OnClose() => UIManager.CloseUI(this);

    /// <summary>Initializes the screen. The record of a past fight, or of another player's team, only tells who the fighter was.</summary>
    public void Initialize(CharacterEntry.EntryInitData data)
    {
        var template = data.Template;
        var fighter = data.Combatant;
        var settings = Session.GameSettings;
        var progress = fighter?.ProgressState ?? new ProgressionSaveData(0, data.Record?.Level ?? 0, 0, 0)
        {
            m_heroRankFlags = data.Record?.RankFlags ?? default,
        };
        m_appearancePanel.Initialize(template?.Appearance);
        m_levelText.SetMadlibArgs("AMT", progress.LevelDisplay);
        m_rankVisual.Initialize(progress, template?.m_progressionMappingTID ?? tid.NULL);
        m_rankVisual.Owner.IsActive &= m_showsRank;
        var descriptors = template?.DescriptorTIDs ?? [];
        m_elementVisual.Initialize(fighter?.GetElementDescriptor() ?? settings.GetElementDescriptor(descriptors));
        m_classVisual.Initialize(settings.GetCombatClassDescriptor(descriptors));
        m_factionVisual.Initialize(settings.GetFactionDescriptor(descriptors));

        m_powerEntry.Owner.IsActive = m_healthText.Owner.IsActive = fighter is not null;
        m_unknownNote.IsActive = fighter is null;
        Clear();
        if (fighter is not null)
            ShowAll(fighter);
        foreach (var section in new[] { m_augmentAnchor, m_skillAnchor, m_talentAnchor, m_statAnchor })
            section.Owner.Parent!.IsActive = section.EntryCount > 0;

        // The page is still scrolled to where it was for the previous fighter.
        m_skillAnchor.Owner.GetAbove<ScrollView>()!.Position = Vector2.UnitY;
    }

    private void ShowAll(CombatantInstance fighter)
    {
        m_powerEntry.Initialize(fighter);
        HealthBarUI.ShowHealth(m_healthText, fighter);
        foreach (var augment in fighter.VisibleAugments())
            m_augmentAnchor.AddEntry<AugmentEntry>(m_augmentEntryTID)?.Initialize(new AugmentEntry.EntryInitData(augment));
        foreach (var skill in fighter.ActivatableSkills)
            m_skillAnchor.AddEntry<SkillEntry>(m_skillEntryTID)?.Initialize(new(fighter, skill.SlotInfo, skill, skill.SaveData, onClicked: null));
        foreach (var talent in fighter.PassiveTalents)
        {
            if (fighter.Skills?.PassiveTalents.Any(info => info.m_talentTID == talent.Template.TID && !info.m_showInUI) != true)
                m_talentAnchor.AddEntry<TalentEntry>(m_talentEntryTID)?.Initialize(new(fighter, null, talent, onClicked: null), false);
        }
        foreach (var stat in StatEntry.ListedStats)
            m_statAnchor.AddEntry<StatEntry>(m_statEntryTID)?.Initialize(new StatEntry.EntryInitData(stat.TID, fighter.StatsContainer));
    }

    private void Clear()
    {
        m_augmentAnchor.ClearEntries();
        m_skillAnchor.ClearEntries();
        m_talentAnchor.ClearEntries();
        m_statAnchor.ClearEntries();
    }
}
