namespace MORV.Client;

/// <summary>
/// Those who answered, one at a time: a new hero with its skills, any other with the clippings that it sent. The screen's
/// animation says when one goes and the next appears.
/// </summary>
public sealed class SummoningRevealUI : Component
{
    private const string SWITCH_CHARACTERS_TRIGGER_NAME = "tSwitchCharacters", NEW_CHAR_BOOL_NAME = "bNewCharacter";
    private const string INV_ITEM_UI_MARKER = "SummoningReveal";

    [TemplateIDField] private readonly int m_summoningSkillEntryTID, m_letterTID;
    private readonly CharacterRenderPanel m_characterRender = null!;
    private readonly CharacterDetailsPanel m_infoPanel = null!;
    private readonly Label m_newText = null!, m_descriptionText = null!, m_nextText = null!, m_shardsText = null!;
    private readonly EntryListElement m_skillsAnchor = null!, m_letters = null!;
    private readonly SceneObject m_shardsAnchor = null!, m_skip = null!;

    /// <summary>What the stars say. Beside "Clippings from" it would be read on as one sentence.</summary>
    private readonly SceneObject m_rankNote = null!;

    private readonly DisplayInfoListVisual m_displayInfoListVisual = null!;
    private readonly Meter m_shardsMeter = null!;

    /// <summary>The records of new heroes who haven't been shown yet.</summary>
    private readonly List<CombatantModification> m_newCombatants = [];

    /// <summary>The entry of the hero who is shown, and those that follow it up to the next hero.</summary>
    private readonly List<MORVDisplayInfo> m_currentDisplayInfos = [];

    private SummoningDisplayInfos? m_displayInfos;
    private SummoningInfo m_summoningInfo;
    private int m_lastCheckedIndex;
    private CombatantTemplate? m_switchingToCombatant;
    private bool m_isNewCharacter, m_combatantDisplayInitialized, m_ftueSkipSummaryUI;
    private Action? m_callOnCloseUI;

    /// <summary>A hero is on the way: clicks don't move on.</summary>
    public bool IsSwitching => m_switchingToCombatant is not null;

    private List<MORVDisplayInfo> Rewards => m_displayInfos?.NormalRewardsUngrouped ?? [];

    public static SummoningRevealUI? OpenUI() =>
        UIManager.OpenTracked<SummoningRevealUI>(MORVUISettings.Instance.m_summoningRevealUITID);

    /// <summary>Welcomes one hero who has joined.</summary>
    public static SummoningRevealUI? OpenUI(int combatantTID)
    {
        var screen = OpenUI();
        screen?.InitializeCombatantDisplay(Session.Loader.LoadAsset<CombatantTemplate>(combatantTID), isNew: true, callOnCloseUI: null);
        return screen;
    }

    /// <param name="combatantMods">Whose heroes are new; each is shown as new once.</param>
    /// <param name="ftueSkipSummaryUI">No summary follows.</param>
    public static SummoningRevealUI? OpenUI(
        SummoningDisplayInfos? displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo summoningInfo,
        bool ftueSkipSummaryUI = false)
    {
        var screen = displayInfos is null ? null : OpenUI();
        screen?.Initialize(displayInfos!, combatantMods, summoningInfo, ftueSkipSummaryUI);
        return screen;
    }

    /// <summary>Shows rewards that no summon brought.</summary>
    public static SummoningRevealUI? OpenUI(IEnumerable<DisplayInfo> displayInfos, IEnumerable<CombatantModification>? combatantMods) =>
        OpenUI(
            new SummoningDisplayInfos { NormalRewardsUngrouped = [.. displayInfos.OfType<MORVDisplayInfo>()] }, combatantMods,
            summoningInfo: default, ftueSkipSummaryUI: true);

    /// <summary>
    /// Welcomes the heroes who are among these rewards themselves, once nothing flies across them any more; goes on at once if there is none.
    /// </summary>
    public static void ShowNewHeroes(IEnumerable<DisplayInfo> rewards, Action onClose)
    {
        List<MORVDisplayInfo> heroes = [.. rewards.OfType<MORVDisplayInfo>().Where(reward => reward.OriginalObject is CombatantTemplate)];
        var joined = heroes.Select(hero => Session.GetOwnedHero(hero.GetAssociatedCombatant()!.TID)).OfType<CombatantSaveData>()
            .Select(hero => new CombatantModification(ModificationType.Add, hero));
        if (heroes.Count > 0)
            Runnable.Run(Open());
        else
            onClose();

        IEnumerator Open()
        {
            yield return SKUTravel.WaitForArrival();
            if (OpenUI(heroes, joined) is { } screen)
                screen.m_callOnCloseUI = onClose;
            else
                onClose();
        }
    }

    /// <summary>Shows the rewards of the present hero, or hides them; the screen's animation may ask for it.</summary>
    public void SetShardsDisplay(bool isNewCharacter)
    {
        DestroyDisplayInfos();
        if (!isNewCharacter)
            CreateDisplayInfos();
    }

    protected override void OnActivated() => DeviceBackHelper.AddBackEvent(this, OnBackPressed);

    protected override void OnDeactivated()
    {
        DeviceBackHelper.RemoveBackEvent(this);
        DestroySkillEntries();
        DestroyDisplayInfos();
        m_newCombatants.Clear();
        m_currentDisplayInfos.Clear();
        m_displayInfos = null;
        m_switchingToCombatant = null;
        m_callOnCloseUI = null;
        m_lastCheckedIndex = 0;
        (m_isNewCharacter, m_combatantDisplayInitialized) = (false, false);
    }

    private void Initialize(
        SummoningDisplayInfos displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo summoningInfo,
        bool ftueSkipSummaryUI)
    {
        m_displayInfos = displayInfos;
        m_summoningInfo = summoningInfo;
        m_ftueSkipSummaryUI = ftueSkipSummaryUI;
        m_lastCheckedIndex = 0;
        m_newCombatants.Clear();
        m_newCombatants.AddRange(combatantMods ?? []);
        List<MORVDisplayInfo> heroes = [.. Rewards.Where(IsCombatantEntry)];
        m_letters.ClearEntries();
        foreach (var hero in heroes.Count > 1 ? heroes : [])
            m_letters.AddEntry<SummoningLetterEntry>(m_letterTID)?.Initialize(hero);

        // Set before anybody is shown: without a hero the screen closes at once, and the summary still has to come.
        m_callOnCloseUI = OpenSummoningSummaryUI;
        DisplayNextCombatant();
    }

    private void DisplayNextCombatant()
    {
        while (m_lastCheckedIndex < Rewards.Count && !IsCombatantEntry(Rewards[m_lastCheckedIndex]))
            m_lastCheckedIndex++;
        if (m_lastCheckedIndex >= Rewards.Count)
        {
            CloseUI();
            return;
        }

        m_currentDisplayInfos.Clear();
        do
            m_currentDisplayInfos.Add(Rewards[m_lastCheckedIndex++]);
        while (m_lastCheckedIndex < Rewards.Count && !IsCombatantEntry(Rewards[m_lastCheckedIndex]));

        var hero = m_currentDisplayInfos[0].GetAssociatedCombatant();
        var record = m_newCombatants.FindIndex(mod => mod.Combatant?.m_combatantTID == hero!.TID);
        if (record >= 0)
            m_newCombatants.RemoveAt(record);

        if (m_combatantDisplayInitialized)
        {
            PrepareCombatantForDisplay(hero, isNew: record >= 0);
            Owner.Get<Animator>()!.SetTrigger(SWITCH_CHARACTERS_TRIGGER_NAME);
        }
        else
        {
            InitializeCombatantDisplay(hero, isNew: record >= 0, m_callOnCloseUI);
        }
    }

    /// <summary>The first hero comes with the opening of the screen.</summary>
    private void InitializeCombatantDisplay(CombatantTemplate? hero, bool isNew, Action? callOnCloseUI)
    {
        m_callOnCloseUI = callOnCloseUI;
        m_switchingToCombatant = null;
        m_infoPanel.Owner.IsActive = false;
        PrepareCombatantForDisplay(hero, isNew);
        m_combatantDisplayInitialized = true;
    }

    private void PrepareCombatantForDisplay(CombatantTemplate? hero, bool isNew)
    {
        if (IsSwitching || hero is null)
            return;

        (m_isNewCharacter, m_switchingToCombatant) = (isNew, hero);
        ShowNextButton(false);
        Owner.Get<Animator>()!.SetBool(NEW_CHAR_BOOL_NAME, isNew);
        m_characterRender.SetAnimationBool(NEW_CHAR_BOOL_NAME, isNew);
    }

    [AnimatorEvent]
    private void PerformSwitchCharacters()
    {
        if (m_switchingToCombatant is not { } hero)
            return;

        m_characterRender.Initialize(hero, CharacterRenderPanel.CameraPosition.Summon);
        m_characterRender.SetAnimationBool(NEW_CHAR_BOOL_NAME, m_isNewCharacter);
        m_characterRender.PlaySpawnAnimation();
        AudioManager.PlaySound(m_isNewCharacter ? "summon" : "unfold");
        // The panel forgets its rewards as it is switched off and on, so they come last.
        DisplayCombatantInfo(hero);
        SetShardsDisplay(m_isNewCharacter);
    }

    [AnimatorEvent]
    private void SwitchingCharactersComplete()
    {
        m_switchingToCombatant = null;
        m_characterRender.PlayRankUpAnimation();
        ShowNextButton(true);
    }

    /// <summary>Only while somebody stands there, so that nobody is pressed away unseen.</summary>
    private void ShowNextButton(bool isShown) => m_nextText.Owner.GetAbove<Button>()!.Owner.IsActive = isShown;

    private void DisplayCombatantInfo(CombatantTemplate hero)
    {
        // Switched on anew, the panel slides in again.
        m_infoPanel.Owner.IsActive = false;
        m_infoPanel.Owner.IsActive = true;
        m_infoPanel.Show(CombatantInstance.CreateUICombatant(Session, Session.GetOwnedHero(hero.TID)) ?? hero.CreateCombatant(Session)!);
        m_newText.SetText(m_isNewCharacter ? "REWARDS_NEW" : "SUMMON_SENDS_CLIPPINGS");
        m_newText.Color = Theme.Color(m_isNewCharacter ? "lamp" : "creamSoft");
        m_rankNote.IsActive = m_isNewCharacter;
        m_descriptionText.SetText((hero.Appearance as CombatantAppearance)?.m_loreText);
        (m_skillsAnchor.Owner.IsActive, m_shardsAnchor.IsActive) = (m_isNewCharacter, !m_isNewCharacter);
        DestroySkillEntries();
        if (m_isNewCharacter)
            CreateSkillEntries(hero);
        else
            ShowShards(hero);

        var isLast = m_lastCheckedIndex >= Rewards.Count;
        m_nextText.SetText(isLast ? "SUMMON_GO_ON" : "SUMMON_NEXT");
        m_skip.IsActive = !isLast;
        var shown = Rewards.Take(m_lastCheckedIndex).Count(IsCombatantEntry) - 1;
        foreach (var (place, letter) in m_letters.GetEntryList<SummoningLetterEntry>().Index())
            letter.Show(isOpen: place <= shown, isInFocus: place == shown);
    }

    private void CreateSkillEntries(CombatantTemplate hero)
    {
        var progress = ProgressionMappingTemplate.CreateStartingProgress(hero.m_progressionMappingTID, Session.Loader);
        m_skillsAnchor.ShowSkills(hero, progress, m_summoningSkillEntryTID);
        foreach (var passive in hero.m_baseSkills.PassiveTalents)
        {
            m_skillsAnchor.AddEntry<SummoningSkillEntry>(m_summoningSkillEntryTID)
                ?.Initialize(Session.Loader.Require<TalentTemplate>(passive.m_talentTID));
        }
    }

    private void DestroySkillEntries() => m_skillsAnchor.ClearEntries();

    private void CreateDisplayInfos() => m_displayInfoListVisual.Initialize(m_currentDisplayInfos, INV_ITEM_UI_MARKER);

    private void DestroyDisplayInfos() => m_displayInfoListVisual.Clear();

    /// <summary>For a hero who hasn't joined yet, how far the clippings have come; else what they are good for.</summary>
    private void ShowShards(CombatantTemplate hero)
    {
        var (held, isOwned) = (Session.GetBalance(hero.m_associatedCurrency), Session.GetOwnedHero(hero.TID) is not null);
        var isComplete = isOwned && Session.GetCurrencyTemplate(hero.m_associatedCurrency)?.GetConversionLimit(Session) == 0;
        var needed = hero.CostsOf(hero.GetUnlockCost(Session.Loader)).Find(cost => cost.ID == hero.m_associatedCurrency)?.Amount ?? 1;
        m_shardsMeter.Owner.IsActive = !isOwned;
        m_shardsMeter.SetMeter(0, needed);
        m_shardsMeter.Increment(held);
        m_shardsText.SetText(
            isComplete ? "SUMMON_FOR_GOLD" : isOwned ? "SUMMON_FOR_STARS" : "SUMMON_TO_STAND_UP",
            MadlibBlock.With("CUR", held).AddArg("MAX", needed).AddArg("NAME", hero.GetAvatarDisplayName()));
    }

    private void OnNextButtonClicked()
    {
        if (!IsSwitching)
            DisplayNextCombatant();
    }

    private void OnSkipButtonClicked() => CloseUI();

    private bool OnBackPressed()
    {
        CloseUI();
        return true;
    }

    /// <summary>What comes next is asked for once, and before this screen forgets what it has to hand on.</summary>
    private void CloseUI()
    {
        (var goOn, m_callOnCloseUI) = (m_callOnCloseUI, null);
        goOn?.Invoke();

        // The summary comes beneath this screen, which fades from it.
        if (UIManager.IsCovered(this))
            UIManager.CloseBehind(this);
        else
            UIManager.CloseUI(this);
    }

    private void OpenSummoningSummaryUI()
    {
        if (!m_ftueSkipSummaryUI)
            SummoningSummaryUI.OpenUI(m_displayInfos, m_newCombatants, m_summoningInfo);
    }

    private static bool IsCombatantEntry(MORVDisplayInfo info) => info.GetAssociatedCombatant() is not null;
}
