namespace MORV.Client;

/// <summary>A trial: the hero with the best chance throws the die. It can't be left before that.</summary>
public sealed class SkillCheckUI : BoardCardUI
{
    private const int SUCCESS = 1;

    private readonly Image m_hero = null!;
    private readonly Label m_requirementText = null!;
    private readonly Label m_chanceText = null!;
    private readonly FlatDice m_diceAnchor = null!;
    private readonly SceneObject m_conditions = null!;
    private readonly SkillCheckRow m_factionRow = null!;
    private readonly SkillCheckRow m_classRow = null!;
    private readonly SkillCheckRow m_elementRow = null!;
    private readonly DisplayInfoListVisual m_rewards = null!;
    private readonly TooltipArea m_infoTooltip = null!;
    private readonly Button m_rollButton = null!;
    private readonly Button m_back = null!;

    private SkillCheckCardTemplate? m_card;

    private DieCollection Dice => DieCollection.Create(Game.GameSession.BoardSettings.m_skillCheckDieTID, Game.GameSession);

    public static void OpenUI(BoardGameInstance game, SkillCheckCardTemplate card, Action onClose)
    {
        if (Open<SkillCheckUI>(MORVUISettings.Instance.m_skillCheckUITID, game, onClose) is { } screen)
            screen.Offer(card);
        else
            Resolve(game, card, (_, _) => { });
    }

    /// <summary>Of the party, or outside a game mode of all heroes: who adds most to the roll; of equals the stronger.</summary>
    public static CombatantSaveData ChooseHero(GameSession session, BaseSkillCheckCardTemplate card)
    {
        var unlocked = session.Combatants.Where(hero => hero.m_unlocked).ToList();
        var party = session.GetTeamByType(session.CurrentGameModeTID);
        var candidates = unlocked.FindAll(hero => party?.Contains(hero.InventoryID) != false
            && PlayerDataManager.Instance.IsCombatantValidForSkillCheck(session.CurrentGameMode, hero.InventoryID));
        return (candidates.Count > 0 ? candidates : unlocked)
            .MaxBy(hero => (card.GetModifier(hero, session), hero.CalculatePowerRating(session, session.ItemSaveDatas).Power))!;
    }

    /// <summary>A hero whom the service refuses is flagged, so that trying again sends the next best.</summary>
    private static void Resolve(
        BoardGameInstance game, SkillCheckCardTemplate card, Action<CombatantSaveData, OutcomeTableRollResponseMessage> onAnswer)
    {
        var hero = ChooseHero(game.GameSession, card);
        PlayerDataManager.Instance.ResolveSkillCheckCard(game.CurrentBoardInstance, hero.InventoryID, answer => onAnswer(hero, answer),
            new BoardNetworkErrorHandler(game.BoardTID, () => Resolve(game, card, onAnswer)));
    }

    private void Offer(SkillCheckCardTemplate card)
    {
        m_card = card;
        ShowCard("TABLE_TRIAL", card);
        ShowHero(ChooseHero(Game.GameSession, card));
        m_diceAnchor.Lay(Dice);
        m_rewards.Clear();
        (m_conditions.IsActive, m_rollButton.Owner.IsActive, m_back.Owner.IsActive) = (true, true, false);
    }

    private void ShowHero(CombatantSaveData hero)
    {
        var (session, card, die) = (Game.GameSession, m_card!, Dice.Dice[0]);
        var faces = Enumerable.Range(0, die.Die!.GetNumFaces(die)).Select(face => die.Die.GetFaceValue(die, face)).ToList();
        var enough = faces.Count(value => value + card.GetModifier(hero, session) >= card.m_rollRequirement);
        m_hero.ApplySprite(hero.GetTemplate(session.Loader)?.m_appearance?.SpriteTID ?? tid.NULL);
        m_requirementText.SetText("TABLE_TRIAL_NEED", MadlibBlock.With("AMT", card.m_rollRequirement));
        m_chanceText.SetText("TABLE_TRIAL_CHANCE", MadlibBlock.With("AMT", 100 * enough / faces.Count));
        m_factionRow.Show(card.m_faction, "TABLE_TRIAL_LEVEL", card.FactionLevelDisplay, card.m_factionMod,
            card.MeetsFaction(hero, session));
        m_classRow.Show(card.m_class, "TABLE_TRIAL_STARS", card.m_classStars + 1, card.m_classMod, card.MeetsClass(hero, session));
        m_elementRow.Show(card.m_element, "UI_TEXT", 0, card.m_elementMod, card.MeetsElement(hero, session));
    }

    private void OnRollClicked()
    {
        m_rollButton.Owner.IsActive = false;
        Resolve(Game, m_card!, (hero, answer) => StartRoutine(ShowResult(m_card!, hero, answer)));
    }

    private void OnInfoClicked() => m_infoTooltip.ShowTooltip();

    private void OnContinueClicked() => Collect(m_rewards);

    private IEnumerator ShowResult(SkillCheckCardTemplate card, CombatantSaveData hero, OutcomeTableRollResponseMessage answer)
    {
        var (session, isSuccess) = (Game.GameSession, answer.OutcomeIndex == SUCCESS);
        if (isSuccess)
            session.HoldBack(card.m_skuRewards, AccountingHelpers.SKILL_CHECK_CARD_REWARD);
        ShowHero(hero);
        yield return m_diceAnchor.Roll(Dice, answer.DieRolls);

        var (thrown, brought) = ((int)Dice.MakeOutcomeSetFromRolls(answer.DieRolls).GetTotal(), card.GetModifier(hero, session));
        m_requirementText.SetText(isSuccess ? "TABLE_TRIAL_PASSED" : "TABLE_TRIAL_FAILED");
        m_chanceText.SetText("TABLE_TRIAL_TOTAL",
            MadlibBlock.With("CUR", thrown).AddArg("MOD", brought).AddArg("AMT", thrown + brought).AddArg("MAX", card.m_rollRequirement));
        if (card.GetEncounterModifier(isSuccess) is { } effect
            && session.Loader.LoadAsset<AugmentTemplate>(effect.AugmentTID)?.Appearance is { } look)
        {
            Page.SetDescription(effect.TeamID == CombatTeamID.Player ? "TABLE_TRIAL_OWN_EFFECT" : "TABLE_TRIAL_FOE_EFFECT",
                MadlibBlock.With("NAME", look.Name).AddArg("AMT", effect.TurnCount));
        }

        m_rewards.Initialize(
            session.GainsOf(answer.ItemsMods, answer.CurrencyMods, AccountingHelpers.SKILL_CHECK_CARD_REWARD), nameof(SkillCheckUI));
        (m_conditions.IsActive, m_back.Owner.IsActive) = (false, true);
        AudioManager.PlaySound(isSuccess ? "goal" : "weaken");
    }
}

/// <summary>One thing that helps in a trial, and whether the hero has it.</summary>
public sealed class SkillCheckRow : Component
{
    private readonly Image m_metMark = null!;
    private readonly Label m_text = null!;
    private readonly Label m_modifier = null!;

    /// <param name="descriptorTID">0 hides the row.</param>
    public void Show(int descriptorTID, LocalizationText text, int least, int modifier, bool isMet)
    {
        var descriptor = AssetCacher.Instance.CacheAsset<DescriptorTemplate>(descriptorTID);
        Owner.IsActive = descriptor is not null;
        m_text.SetText(text, MadlibBlock.With("TEXT", descriptor?.DisplayName ?? new()).AddArg("AMT", least));
        m_modifier.SetText("UI_AMOUNT_PLUS", MadlibBlock.With("AMT", modifier));
        m_metMark.Style = isMet ? "icon check" : "icon close";
        m_text.Color = m_modifier.Color = m_metMark.Color = Theme.Color(isMet ? "ink" : "creamFaint");
    }
}

internal sealed class PresentSkillCheckOnScreen(PresentSkillCheckAction it) : OnScreen<PresentSkillCheckAction>(it), IBoardSteps
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => SkillCheckUI.OpenUI(steps.Game, It.Card, complete));
}
