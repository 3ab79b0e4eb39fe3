namespace MORV.Client;

/// <summary>A skill check, in which the hero with the best chance rolls the die. The screen can't be closed before that.</summary>
public sealed class SkillCheckUI : BoardCardUI
{
    [FromLayout] private readonly Image m_heroPanel = null!;
    [FromLayout] private readonly Label m_heroText = null!;
    [FromLayout] private readonly Label m_requirementText = null!;
    [FromLayout] private readonly Label m_chanceText = null!;
    [FromLayout] private readonly DiceTablePanel m_diceAnchor = null!;
    [FromLayout] private readonly SkillCheckRow m_factionRow = null!, m_classRow = null!, m_elementRow = null!;
    [FromLayout] private readonly SkillCheckPreview m_successPreview = null!, m_failPreview = null!;
    [FromLayout] private readonly Button m_rollButton = null!;

    private BaseSkillCheckCardTemplate? m_card;

    private DieCollection Dice => DieCollection.Create(Game.GameSession.BoardSettings.SkillCheckDieTID, Game.GameSession);

    public static void OpenUI(BoardGameInstance game, BaseSkillCheckCardTemplate card, Action onClose)
    {
        if (Open<SkillCheckUI>(MORVUISettings.Instance.SkillCheckUITID, game, onClose) is { } screen)
            screen.Offer(card);
        else
            Resolve(game, card, (_, _) => { });
    }

    /// <summary>Returns the hero with the highest bonus, or the strongest of them. Only game modes limit the choice to the party.</summary>
    public static CombatantSaveData ChooseHero(GameSession session, BaseSkillCheckCardTemplate card)
    {
        var unlocked = session.Combatants.Where(hero => hero.m_unlocked
            && (!hero.IsMercenary || hero.m_allowedTeamTypeTID == session.CurrentGameModeTID)).ToList();
        var party = session.GetTeamByType(session.CurrentGameModeTID);
        var candidates = unlocked.FindAll(hero => party?.Contains(hero.InventoryID) != false
            && PlayerDataManager.Instance.IsCombatantValidForSkillCheck(session.CurrentGameMode, hero.InventoryID));
        if (candidates.FindAll(hero => card.IsAskedFor(hero, session)) is { Count: > 0 } asked)
            candidates = asked;
        return (candidates.Count > 0 ? candidates : unlocked).MaxBy(hero => (card.GetModifier(hero, session), PowerOf(hero, session)))!;
    }

    /// <summary>Sends the request. If the service refuses a hero, they are marked, so that the retry sends the next best one.</summary>
    private static void Resolve(
        BoardGameInstance game, BaseSkillCheckCardTemplate card, Action<CombatantSaveData, OutcomeTableRollResponseMessage> onAnswer)
    {
        var hero = ChooseHero(game.GameSession, card);
        PlayerDataManager.Instance.ResolveSkillCheckCard(game.CurrentBoardInstance, hero.InventoryID, answer => onAnswer(hero, answer),
            new BoardNetworkErrorHandler(game.BoardTID, () => Resolve(game, card, onAnswer)));
    }

    private static int PowerOf(CombatantSaveData hero, GameSession session) =>
        (int)hero.CalculatePowerRating(session, session.ItemSaveDatas).Power;

    private void Offer(BaseSkillCheckCardTemplate card)
    {
        m_card = card;
        ShowCard("TABLE_TRIAL", card);
        ShowHero(ChooseHero(Game.GameSession, card));
        m_diceAnchor.Lay(Dice);
        var session = Game.GameSession;
        var waiting = Game.SaveData.EncounterModifier;
        m_successPreview.Show(
            session, AccountingHelpers.GetDisplayInfos(session, card.SKURewards), card.GetEncounterModifier(success: true), waiting);
        m_failPreview.Show(session, [], card.GetEncounterModifier(success: false), waiting);
        m_rollButton.IsInteractable = true;
    }

    private void ShowHero(CombatantSaveData hero)
    {
        var session = Game.GameSession;
        var card = m_card!;
        var die = Dice.Dice[0];
        var faces = Enumerable.Range(0, die.Die!.GetNumFaces(die)).Select(face => die.Die.GetFaceValue(die, face)).ToList();
        var enough = faces.Count(value => value + card.GetModifier(hero, session) >= card.RollRequirement);
        var look = hero.GetTemplate(session.Loader)?.Appearance;
        m_heroPanel.ApplySprite(look?.SpriteTID ?? tid.NULL);
        m_heroText.SetText("TABLE_TRIAL_HERO", MadlibBlock.With("NAME", look?.Name ?? new()).AddArg("AMT", PowerOf(hero, session)));
        m_requirementText.SetText("TABLE_TRIAL_NEED", MadlibBlock.With("AMT", card.RollRequirement));
        m_chanceText.SetText("TABLE_TRIAL_CHANCE", MadlibBlock.With("AMT", 100 * enough / faces.Count));

        var conditions = card.GetConditions(hero, session);
        m_factionRow.Show(conditions.ElementAtOrDefault(0));
        m_classRow.Show(conditions.ElementAtOrDefault(1));
        m_elementRow.Show(conditions.ElementAtOrDefault(2));
    }

    [FromLayout]
    private void OnRollClicked()
    {
        m_rollButton.IsInteractable = false;
        Resolve(Game, m_card!, (hero, answer) =>
        {
            Game.GameSession.HoldBack(answer, AccountingHelpers.SKILL_CHECK_CARD_REWARD);
            StartRoutine(ShowRoll(m_card!, hero, answer));
        });
    }

    [FromLayout]
    private void OnInfoClicked() => HowItWorksUI.OpenUI(MORVUISettings.Instance.SkillCheckHowItWorkUITID);

    private IEnumerator ShowRoll(BaseSkillCheckCardTemplate card, CombatantSaveData hero, OutcomeTableRollResponseMessage answer)
    {
        ShowHero(hero);
        yield return m_diceAnchor.Roll(Dice, answer.DieRolls);
        var thrown = (int)Dice.MakeOutcomeSetFromRolls(answer.DieRolls).GetTotal();
        SkillCheckResultUI.OpenUI(Game, card, answer, thrown, card.GetModifier(hero, Game.GameSession), () => UIManager.CloseUI(this));
    }
}

/// <summary>One condition that helps in a skill check, and whether the hero meets it.</summary>
public sealed class SkillCheckRow : Component
{
    [FromLayout] private readonly Image m_metMark = null!, m_icon = null!;
    [FromLayout] private readonly Label m_text = null!;
    [FromLayout] private readonly Label m_modifier = null!;

    /// <param name="condition">Null hides the row.</param>
    public void Show(SkillCheckCondition? condition)
    {
        Owner.IsActive = condition is not null;
        if (condition is null)
            return;

        var subject = AssetCacher.Instance.CacheAsset<TemplateObject>(condition.SubjectTID);
        var descriptor = subject as DescriptorTemplate;
        var hero = subject as CombatantTemplate;
        var name = hero?.Appearance?.Name ?? descriptor?.DisplayName;
        m_icon.ApplySprite(hero?.GetAvatarSpriteTID() ?? descriptor?.UISpriteTID ?? tid.NULL);
        m_text.SetText(condition.MeasuredBy switch
        {
            SkillCheckCondition.Measure.Level => "TABLE_TRIAL_LEVEL",
            SkillCheckCondition.Measure.Stars => "TABLE_TRIAL_STARS",
            _ => "UI_TEXT",
        }, MadlibBlock.With("TEXT", name ?? new()).AddArg("AMT", condition.Least + 1));
        m_modifier.SetText("UI_AMOUNT_PLUS", MadlibBlock.With("AMT", condition.Modifier));
        m_metMark.Style = condition.IsMet ? "icon check" : "icon close";
        m_text.Color = m_modifier.Color = m_metMark.Color = Theme.Color(condition.IsMet ? "ink" : "creamFaint");

        // A symbol is drawn in white, so it takes any colour. A portrait has its own.
        m_icon.Color = hero is null ? m_text.Color : Theme.Color("white");
    }
}

/// <summary>The consequences of success or failure: the rewards, and the effect on the next fight.</summary>
public sealed class SkillCheckPreview : Component
{
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;
    [FromLayout] private readonly SceneObject? m_rewardsRoot;
    [FromLayout] private readonly SceneObject m_augment = null!;
    [FromLayout] private readonly Image m_augmentIcon = null!;
    [FromLayout] private readonly Label? m_augmentText;

    public DisplayInfoListVisual Rewards => m_rewards;

    /// <param name="effect">Null if the next fight isn't affected.</param>
    /// <param name="waiting">The effect of an earlier skill check on the next fight. It's replaced, because only the last one counts.</param>
    public void Show(
        GameSession session, List<DisplayInfo> rewards, EncounterModifierSaveData? effect, EncounterModifierSaveData? waiting = null)
    {
        m_rewards.Initialize(rewards, nameof(SkillCheckPreview));
        m_rewardsRoot?.IsActive = rewards.Count > 0;
        var look = session.Loader.LoadAsset<AugmentTemplate>(effect?.AugmentTID ?? tid.NULL)?.Appearance;
        m_augment.IsActive = look is not null;
        if (effect is null || look is null)
            return;
        m_augmentIcon.ApplySprite(look.SpriteTID);
        var isSame = (waiting?.AugmentTID, waiting?.TeamID) == (effect.AugmentTID, effect.TeamID);
        var replaced = isSame ? null : session.Loader.LoadAsset<AugmentTemplate>(waiting?.AugmentTID ?? tid.NULL)?.Appearance;
        m_augmentText?.SetText((effect.TeamID == CombatTeamID.Player, replaced is null) switch
        {
            (true, true) => "TABLE_TRIAL_OWN_EFFECT",
            (true, false) => "TABLE_TRIAL_OWN_EFFECT_INSTEAD",
            (false, true) => "TABLE_TRIAL_FOE_EFFECT",
            (false, false) => "TABLE_TRIAL_FOE_EFFECT_INSTEAD",
        }, MadlibBlock.With("NAME", look.Name).AddArg("AMT", effect.TurnCount).AddArg("OLD", replaced?.Name ?? new()));
    }
}

internal sealed class PresentSkillCheckOnScreen(PresentSkillCheckAction rule) : OnScreen<PresentSkillCheckAction>(rule), IBoardActionOnScreen
{
    public bool GenerateSteps(BoardStepAccumulator steps) => steps.Await(complete => SkillCheckUI.OpenUI(steps.Game, Rule.Card, complete));
}
