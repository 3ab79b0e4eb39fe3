namespace MORV.Client;

/// <summary>Shows who a hero is, from name and level to faction.</summary>
public sealed class CharacterDetailsPanel : Component
{
    private const string LEVEL_UP_TRIGGER_NAME = "tLevelUp";

    [FromLayout] private readonly Label m_nameText = null!, m_titleText = null!;
    [FromLayout] private readonly Label? m_levelText, m_rankDescText;
    [FromLayout] private readonly CombatantPowerRatingEntry? m_powerRatingEntry;
    [FromLayout] private readonly ProgressionVisual m_rankVisual = null!;

    /// <summary>One for each skill, in order. Shows whether the skill has reached its highest level.</summary>
    [FromLayout] private readonly List<ProgressionVisual> m_skillMaxVisuals = [];

    [FromLayout] private readonly DescriptorVisual m_elementDescriptor = null!, m_classDescriptor = null!, m_factionDescriptor = null!;
    [FromLayout] private readonly SceneObject? m_talentsButton;

    private CombatantInstance? m_hero;
    private bool m_skipRefresh;

    /// <summary>Where a new level is celebrated.</summary>
    public SceneObject? LevelTextAnchor => m_levelText?.Owner;

    /// <summary>The hero shown by the library around this panel.</summary>
    public CombatantInstance? Combatant => Owner.GetAbove<CharacterLibraryUI>()?.Combatant;

    public void Refresh()
    {
        if (!m_skipRefresh && Combatant is { } hero)
            Show(hero);
    }

    /// <summary>Shows a hero. Called directly by screens that aren't a library.</summary>
    public void Show(CombatantInstance hero)
    {
        var session = hero.GameSession;
        var template = hero.Template!;
        var record = hero.SaveData!;
        m_hero = hero;
        m_nameText.SetText(template.Appearance?.Name);
        m_titleText.SetText(template.Appearance?.Desc);
        m_rankVisual.Initialize(record.Progress, template.m_progressionMappingTID);
        m_skillMaxVisuals.ShowSkillProgress(record);
        m_classDescriptor.Initialize(session.GameSettings.GetCombatClassDescriptor(template.DescriptorTIDs));
        m_elementDescriptor.Initialize(session.GameSettings.GetElementDescriptor(template.DescriptorTIDs));
        m_rankDescText?.RefreshRankDescText(record.Progress.HeroRank);
        m_levelText.SetMadlibArgs("AMT", record.Progress.LevelDisplay);
        m_talentsButton?.IsActive = record.m_unlocked;
        RefreshPower();
        RefreshUIForRarityFaction();
    }

    public void RefreshPower() => m_powerRatingEntry?.Initialize(m_hero);

    public void RefreshUIForRarityFaction()
    {
        if (m_hero?.Template is { } template)
            m_factionDescriptor.Initialize(Session.GameSettings.GetFactionDescriptor(template.DescriptorTIDs));
    }

    /// <summary>The new level appears when the animation says so, or at once if there is no animation.</summary>
    public void PlayLevelUpAnimation()
    {
        if (Owner.Get<Animator>() is { } animator)
            animator.SetTrigger(LEVEL_UP_TRIGGER_NAME);
        else
            OnUpdateLevelUpAnimation();
    }

    /// <summary>Keeps the old values while a new level is being bought and revealed.</summary>
    public void BlockRefresh(bool value) => m_skipRefresh = value;

    [FromLayout]
    public void OnTalentsButtonClicked()
    {
        if (m_hero?.SaveData is { m_unlocked: true } hero)
            TalentsUI.OpenUI(hero);
    }

    [AnimatorEvent]
    public void OnUpdateLevelUpAnimation()
    {
        m_skipRefresh = false;
        Refresh();
    }

    protected override void OnDeactivated() => m_skipRefresh = false;
}
