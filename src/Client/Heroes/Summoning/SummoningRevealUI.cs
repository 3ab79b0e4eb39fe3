namespace MORV.Client;

/// <summary>
/// Shows the heroes who have answered, one at a time: new heroes with their skills, others with the shards that they have sent. The
/// screen's animation decides when the next one appears.
/// </summary>
public sealed class SummoningRevealUI : Component
{
    private const string SWITCH_CHARACTERS_TRIGGER_NAME = "tSwitchCharacters", NEW_CHAR_BOOL_NAME = "bNewCharacter";
    private const string INV_ITEM_UI_MARKER = "SummoningReveal";

    [FromLayout, TemplateIDField] private readonly int m_summoningSkillEntryTID;
    [FromLayout] private readonly CharacterRenderPanel m_characterRender = null!;
    [FromLayout] private readonly CharacterDetailsPanel m_infoPanel = null!;
    [FromLayout] private readonly Label m_newText = null!, m_descriptionText = null!, m_nextText = null!, m_shardsText = null!;
    [FromLayout] private readonly EntryListElement m_skillsAnchor = null!;
    [FromLayout] private readonly SceneObject m_shardsAnchor = null!;

    [FromLayout] private readonly DisplayInfoListVisual m_displayInfoListVisual = null!;

    /// <summary>The new heroes who haven't been shown yet.</summary>
    private readonly List<CombatantModification> m_newCombatants = [];

    /// <summary>The entry of the hero who is shown, and those that follow it up to the next hero.</summary>
    private readonly List<MORVDisplayInfo> m_currentDisplayInfos = [];

    private SummoningDisplayInfos? m_displayInfos;
    private SummoningInfo m_summoningInfo;
    private int m_lastCheckedIndex;
    private CombatantTemplate? m_switchingToCombatant;
    private bool m_isNewCharacter, m_combatantDisplayInitialized, m_ftueSkipSummaryUI;
    private Action? m_callOnCloseUI;

    /// <summary>Whether a hero is about to appear. Clicks are ignored meanwhile.</summary>
    public bool IsSwitching => m_switchingToCombatant is not null;

    private List<MORVDisplayInfo> Rewards => m_displayInfos?.NormalRewardsUngrouped ?? [];

    public static SummoningRevealUI? OpenUI() =>
        UIManager.OpenTracked<SummoningRevealUI>(MORVUISettings.Instance.SummoningRevealUITID);

    /// <summary>Welcomes one hero who has joined.</summary>
    public static SummoningRevealUI? OpenUI(int combatantTID)
    {
        var screen = OpenUI();
        screen?.InitializeCombatantDisplay(Session.Loader.LoadAsset<CombatantTemplate>(combatantTID), isNew: true, callOnCloseUI: null);
        return screen;
    }

    /// <param name="combatantMods">The new heroes. Each is shown as new only once.</param>
    /// <param name="ftueSkipSummaryUI">Whether the summary is left out afterwards.</param>
    public static SummoningRevealUI? OpenUI(
        SummoningDisplayInfos? displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo summoningInfo,
        bool ftueSkipSummaryUI = false)
    {
        var screen = displayInfos is null ? null : OpenUI();
        screen?.Initialize(displayInfos!, combatantMods, summoningInfo, ftueSkipSummaryUI);
        return screen;
    }

    /// <summary>Shows rewards that didn't come from a summon.</summary>
    public static SummoningRevealUI? OpenUI(IEnumerable<DisplayInfo> displayInfos, IEnumerable<CombatantModification>? combatantMods) =>
        OpenUI(
            new SummoningDisplayInfos { NormalRewardsUngrouped = [.. displayInfos.OfType<MORVDisplayInfo>()] }, combatantMods,
            summoningInfo: default, ftueSkipSummaryUI: true);

    /// <summary>Whether the reward stands for a hero, whole or as shards.</summary>
    public static bool IsCombatantCurrency(MORVDisplayInfo info) => info.GetAssociatedCombatant() is not null;

    /// <summary>Shows the rewards of the current hero, or hides them if the hero is new. May also be called by the screen's animation.</summary>
    public void SetShardsDisplay(bool isNewCharacter)
    {
        DestroyDisplayInfos();
        if (!isNewCharacter)
            CreateDisplayInfos();
    }

    public void Initialize(
        SummoningDisplayInfos displayInfos, IEnumerable<CombatantModification>? combatantMods, SummoningInfo summoningInfo,
        bool ftueSkipSummaryUI)
    {
        m_displayInfos = displayInfos;
        m_summoningInfo = summoningInfo;
        m_ftueSkipSummaryUI = ftueSkipSummaryUI;
        m_lastCheckedIndex = 0;
        m_newCombatants.Clear();
        m_newCombatants.AddRange(combatantMods ?? []);
        DisplayNextCombatant();
    }

    public void DisplayNextCombatant()
    {
        while (m_lastCheckedIndex < Rewards.Count && !IsCombatantCurrency(Rewards[m_lastCheckedIndex]))
            m_lastCheckedIndex++;
        if (m_lastCheckedIndex >= Rewards.Count)
        {
            CloseUI();
            return;
        }

        m_currentDisplayInfos.Clear();
        do
            m_currentDisplayInfos.Add(Rewards[m_lastCheckedIndex++]);
        while (m_lastCheckedIndex < Rewards.Count && !IsCombatantCurrency(Rewards[m_lastCheckedIndex]));

        var hero = m_currentDisplayInfos[0].GetAssociatedCombatant();
        var record = m_newCombatants.FindIndex(mod => mod.Combatant?.CombatantTID == hero!.TID);
        if (record >= 0)
            m_newCombatants.RemoveAt(record);

        if (m_combatantDisplayInitialized)
        {
            PrepareCombatantForDisplay(hero, isNew: record >= 0);
            Owner.Get<Animator>()!.SetTrigger(SWITCH_CHARACTERS_TRIGGER_NAME);
        }
        else
        {
            InitializeCombatantDisplay(hero, isNew: record >= 0, OpenSummoningSummaryUI);
        }
    }

    /// <summary>Prepares the first hero, who appears as the screen opens.</summary>
    public void InitializeCombatantDisplay(CombatantTemplate? hero, bool isNew, Action? callOnCloseUI)
    {
        m_callOnCloseUI = callOnCloseUI;
        m_switchingToCombatant = null;
        m_infoPanel.Owner.IsActive = false;
        PrepareCombatantForDisplay(hero, isNew);
        m_combatantDisplayInitialized = true;
    }

    public void PrepareCombatantForDisplay(CombatantTemplate? hero, bool isNew)
    {
        if (IsSwitching || hero is null)
            return;

        m_isNewCharacter = isNew;
        m_switchingToCombatant = hero;
        ShowNextButton(false);
        Owner.Get<Animator>()!.SetBool(NEW_CHAR_BOOL_NAME, isNew);
        m_characterRender.SetAnimationBool(NEW_CHAR_BOOL_NAME, isNew);
    }

    [AnimatorEvent]
    public void PerformSwitchCharacters()
    {
        if (m_switchingToCombatant is not { } hero)
            return;

        m_characterRender.Initialize(hero, CharacterRenderPanel.CameraPosition.Summon);
        m_characterRender.SetAnimationBool(NEW_CHAR_BOOL_NAME, m_isNewCharacter);
        m_characterRender.PlaySpawnAnimation();
        AudioManager.PlaySound(m_isNewCharacter ? "summon" : "unfold");
        // The rewards come last, because the panel loses them when it is deactivated and activated again.
        DisplayCombatantInfo(hero);
        SetShardsDisplay(m_isNewCharacter);
    }

    [AnimatorEvent]
    public void SwitchingCharactersComplete()
    {
        m_switchingToCombatant = null;
        m_characterRender.PlayRankUpAnimation();
        ShowNextButton(true);
    }

    public void DisplayCombatantInfo(CombatantTemplate hero)
    {
        // Activating the panel again makes it slide in.
        m_infoPanel.Owner.IsActive = false;
        m_infoPanel.Owner.IsActive = true;
        m_infoPanel.Show(hero.CreateCombatant(Session)!);
        m_newText.Owner.IsActive = m_isNewCharacter;
        m_descriptionText.SetText((hero.Appearance as CombatantAppearance)?.m_loreText);
        m_skillsAnchor.Owner.IsActive = m_isNewCharacter;
        m_shardsAnchor.IsActive = !m_isNewCharacter;
        DestroySkillEntries();
        if (m_isNewCharacter)
            CreateSkillEntries(hero);
        else
            ExplainShards(hero);
        m_nextText.SetText(m_lastCheckedIndex >= Rewards.Count ? "SUMMON_GO_ON" : "SUMMON_NEXT");
    }

    public void CreateSkillEntries(CombatantTemplate hero) => m_skillsAnchor.ShowSkills(
        hero, ProgressionMappingTemplate.CreateStartingProgress(hero.m_progressionMappingTID, Session.Loader), m_summoningSkillEntryTID);

    public void DestroySkillEntries() => m_skillsAnchor.ClearEntries();

    public void CreateDisplayInfos() => m_displayInfoListVisual.Initialize(m_currentDisplayInfos, INV_ITEM_UI_MARKER);

    public void DestroyDisplayInfos() => m_displayInfoListVisual.Clear();

    [FromLayout]
    public void OnNextButtonClicked()
    {
        if (!IsSwitching)
            DisplayNextCombatant();
    }

    [FromLayout]
    public void OnSkipButtonClicked() => CloseUI();

    /// <summary>Continues with what comes next, only once, and before this screen forgets the data for it.</summary>
    public void CloseUI()
    {
        var goOn = m_callOnCloseUI;
        m_callOnCloseUI = null;
        goOn?.Invoke();

        // The summary opens below this screen, which then fades out.
        if (UIManager.IsCovered(this))
            UIManager.CloseBehind(this);
        else
            UIManager.CloseUI(this);
    }

    public void OpenSummoningSummaryUI()
    {
        if (!m_ftueSkipSummaryUI)
            SummoningSummaryUI.OpenUI(m_displayInfos, m_newCombatants, m_summoningInfo);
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
        m_isNewCharacter = false;
        m_combatantDisplayInitialized = false;
    }

    /// <summary>Shows the button only while a hero is visible, so that nobody is skipped unseen.</summary>
    private void ShowNextButton(bool isShown) => m_nextText.Owner.GetAbove<Button>()!.Owner.IsActive = isShown;

    /// <summary>Says how many shards are still needed for a hero who hasn't joined yet, or otherwise what the shards are good for.</summary>
    private void ExplainShards(CombatantTemplate hero)
    {
        var held = Session.GetBalance(hero.m_associatedCurrency);
        var isOwned = Session.GetOwnedHero(hero.TID) is not null;
        var isComplete = isOwned && Session.GetCurrencyTemplate(hero.m_associatedCurrency)?.GetConversionLimit(Session) == 0;
        var needed = hero.CostsOf(hero.GetUnlockCost(Session.Loader)).Find(cost => cost.ID == hero.m_associatedCurrency)?.Amount ?? 1;
        m_shardsText.SetText(
            isComplete ? "SUMMON_FOR_GOLD" : isOwned ? "SUMMON_FOR_STARS" : "SUMMON_TO_STAND_UP",
            MadlibBlock.With("CUR", held).AddArg("MAX", needed).AddArg("NAME", hero.GetAvatarDisplayName()));
    }

    private bool OnBackPressed()
    {
        CloseUI();
        return true;
    }
}
