namespace MORV.Client;

/// <summary>The calendar of the first week. Its last reward is a hero, who is shown beside it with their stars and skills.</summary>
public sealed class DailyRewardsNewUserUI : DailyRewardsUI
{
    private const int RENDER_TEXTURE_WIDTH = 1736, RENDER_TEXTURE_HEIGHT = 1024;

    [FromLayout, TemplateIDField] private readonly int m_combatantTID, m_skillEntryTID;
    [FromLayout] private readonly CharacterRenderPanel m_characterRender = null!;
    [FromLayout] private readonly ProgressionVisual? m_rankVisual;
    [FromLayout] private readonly Label? m_heroTitle, m_note;
    [FromLayout] private readonly EntryListElement m_skillsAnchor = null!;

    /// <summary>Seconds until the hero plays an animation.</summary>
    [FromLayout] private readonly float m_rankUpAnimationTriggerDelay;

    private CombatantTemplate? m_combatant;

    /// <summary>Plays the hero's animation after the delay.</summary>
    public void StartAnimationTriggerCR() => StartRoutine(AnimationTriggerCR());

    public override void Initialize()
    {
        base.Initialize();
        m_combatant = AssetCacher.Instance.CacheAsset<CombatantTemplate>(m_combatantTID);
        if (m_combatant is null)
            return;
        m_heroTitle?.SetText(m_combatant.Appearance?.Desc);
        m_note?.SetText(Session.GetCombatantSaveDataByTID(m_combatantTID) is { m_unlocked: true }
            ? "EVENING_FIRST_WEEK_NOTE_MET"
            : "EVENING_FIRST_WEEK_NOTE");
        var progress = ProgressionMappingTemplate.CreateStartingProgress(m_combatant.m_progressionMappingTID, Session.Loader);
        m_rankVisual?.Initialize(progress, m_combatant.m_progressionMappingTID);
        CreateOffscreenRenderer(m_combatant);
        m_skillsAnchor.ShowSkills(m_combatant, progress, m_skillEntryTID);
    }

    public void CreateOffscreenRenderer(CombatantTemplate hero)
    {
        m_characterRender.Initialize(
            hero, CharacterRenderPanel.CameraPosition.CharacterDailyRewards, RENDER_TEXTURE_WIDTH, RENDER_TEXTURE_HEIGHT);
        StartAnimationTriggerCR();
    }

    public IEnumerator AnimationTriggerCR()
    {
        if (m_rankUpAnimationTriggerDelay > 0)
            yield return Wait.RealSeconds(m_rankUpAnimationTriggerDelay);
        m_characterRender.PlayRankUpAnimation();
    }
}
