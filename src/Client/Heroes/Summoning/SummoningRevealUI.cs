namespace MORV.Client;

/// <summary>Those who answered, one at a time: a new hero with its skills, any other with the clippings that it sent.</summary>
public sealed class SummoningRevealUI : Component
{
    /// <summary>While a hero unfolds, clicks don't move on.</summary>
    private const float SWITCH_SECONDS = 0.5f;

    [TemplateIDField] private readonly int m_summoningSkillEntryTID, m_letterTID;
    private readonly CharacterRenderPanel m_characterRender = null!;
    private readonly CharacterDetailsPanel m_infoPanel = null!;
    private readonly Label m_newText = null!, m_descriptionText = null!, m_nextText = null!, m_shardsText = null!;
    private readonly EntryListElement m_skillsAnchor = null!, m_letters = null!;
    private readonly SceneObject m_shardsAnchor = null!, m_skip = null!;
    private readonly DisplayInfoListVisual m_displayInfoListVisual = null!;
    private readonly Meter m_shardsMeter = null!;

    /// <summary>Each hero's entry, with the other entries that follow it.</summary>
    private List<List<MORVDisplayInfo>> m_groups = [];

    private int m_shownIndex;
    private double m_switchingUntil;
    private Action? m_callOnCloseUI;

    /// <summary>The summary follows; at once, if no hero is among the rewards.</summary>
    public static void OpenUI(SummoningDisplayInfos displayInfos, SummoningInfo info) =>
        OpenUI(displayInfos.NormalRewardsUngrouped, () => SummoningSummaryUI.OpenUI(displayInfos, info));

    /// <summary>Welcomes one hero who has joined.</summary>
    public static void OpenUI(CombatantTemplate hero) => OpenUI([SummoningDisplayInfos.Newcomer(hero)], null);

    /// <summary>Welcomes the heroes who are among these rewards themselves; goes on at once if there is none.</summary>
    public static void Welcome(IEnumerable<DisplayInfo> rewards, Action onClose) =>
        OpenUI([.. rewards.OfType<MORVDisplayInfo>().Where(reward => reward.OriginalObject is CombatantTemplate)], onClose);

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated() => DeviceBackHelper.RemoveBackEvent(this);

    private static void OpenUI(List<MORVDisplayInfo> rewards, Action? onClose)
    {
        List<List<MORVDisplayInfo>> groups = [];
        foreach (var reward in rewards)
        {
            if (reward.GetAssociatedCombatant() is not null)
                groups.Add([]);
            groups.LastOrDefault()?.Add(reward);
        }

        if (groups.Count > 0)
            UIManager.OpenTracked<SummoningRevealUI>(MORVUISettings.Instance.m_summoningRevealUITID)?.Initialize(groups, onClose);
        else
            onClose?.Invoke();
    }

    private void Initialize(List<List<MORVDisplayInfo>> groups, Action? onClose)
    {
        (m_groups, m_callOnCloseUI) = (groups, onClose);
        m_letters.ClearEntries();
        foreach (var group in groups.Count > 1 ? groups : [])
            m_letters.AddEntry<SummoningLetterEntry>(m_letterTID)?.Initialize(group[0]);
        DisplayCombatant(0);
    }

    private void DisplayCombatant(int index)
    {
        var (group, isLast) = (m_groups[index], index == m_groups.Count - 1);
        var (hero, isNew) = (group[0].GetAssociatedCombatant()!, group[0].Overlay == EntryOverlay.New);
        (m_shownIndex, m_switchingUntil) = (index, Clock.Now + SWITCH_SECONDS);
        foreach (var (place, letter) in m_letters.GetEntryList<SummoningLetterEntry>().Index())
            letter.Show(isOpen: place <= index, isInFocus: place == index);

        // Switched on anew, the panel slides in again.
        m_infoPanel.Owner.IsActive = false;
        m_infoPanel.Owner.IsActive = true;
        m_infoPanel.Show(hero.CreateCombatant(Session)!);
        m_newText.SetText(isNew ? "REWARDS_NEW" : "SUMMON_SENDS_CLIPPINGS");
        m_newText.Color = Theme.Color(isNew ? "lamp" : "creamSoft");
        m_descriptionText.SetText((hero.Appearance as CombatantAppearance)?.m_loreText);
        m_nextText.SetText(isLast ? "SUMMON_GO_ON" : "SUMMON_NEXT");
        m_skip.IsActive = !isLast;

        (m_skillsAnchor.Owner.IsActive, m_shardsAnchor.IsActive) = (isNew, !isNew);
        if (isNew)
            CreateSkillEntries(hero);
        else
            ShowShards(hero, group);

        m_characterRender.Initialize(hero, CharacterRenderPanel.CameraPosition.Summon);
        m_characterRender.PlaySpawnAnimation();
        AudioManager.PlaySound(isNew ? "summon" : "unfold");
    }

    private void CreateSkillEntries(CombatantTemplate hero)
    {
        var progress = ProgressionMappingTemplate.CreateStartingProgress(hero.m_progressionMappingTID, Session.Loader);
        foreach (var (index, slot) in hero.m_baseSkills.ActivatableSkills.Index())
        {
            var skill = Session.Loader.Require<SkillTemplate>(slot.SkillTID);
            AddRow()?.Initialize(skill, slot.SlotInfos.Take(progress.NumSlotsUnlocked(index)));
        }
        foreach (var passive in hero.m_baseSkills.PassiveTalents)
            AddRow()?.Initialize(Session.Loader.Require<TalentTemplate>(passive.m_talentTID));

        SummoningSkillEntry? AddRow() => m_skillsAnchor.AddEntry<SummoningSkillEntry>(m_summoningSkillEntryTID);
    }

    /// <summary>For a hero who hasn't joined yet, also how far the clippings have come.</summary>
    private void ShowShards(CombatantTemplate hero, List<MORVDisplayInfo> group)
    {
        var (held, isOwned) = (Session.GetBalance(hero.m_associatedCurrency), Session.GetOwnedHero(hero.TID) is not null);
        int needed = hero.CostsOf(hero.GetUnlockCost(Session.Loader)).Find(cost => cost.ID == hero.m_associatedCurrency)?.Amount ?? 1;
        m_displayInfoListVisual.Initialize(group, "SummoningReveal");
        m_shardsMeter.Owner.IsActive = !isOwned;
        m_shardsMeter.SetMeter(0, needed);
        m_shardsMeter.Increment(held);
        m_shardsText.SetText(
            isOwned ? "SUMMON_FOR_STARS" : "SUMMON_TO_STAND_UP",
            MadlibBlock.With("CUR", held).AddArg("MAX", needed).AddArg("NAME", hero.GetAvatarDisplayName()));
    }

    private bool OnBackPressed()
    {
        CloseUI();
        return true;
    }

    private void OnNextButtonClicked()
    {
        if (Clock.Now < m_switchingUntil)
            return;
        if (m_shownIndex + 1 < m_groups.Count)
            DisplayCombatant(m_shownIndex + 1);
        else
            CloseUI();
    }

    private void CloseUI()
    {
        m_callOnCloseUI?.Invoke();
        UIManager.CloseUI(this);
    }
}
