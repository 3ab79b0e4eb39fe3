namespace MORV.Client;

/// <summary>An adventure card: a question with a few answers. The screen can't be closed without choosing one.</summary>
public sealed class AdventureCardUI : BoardCardUI
{
    [FromLayout] private readonly SceneObject m_questionRoot = null!;
    [FromLayout] private readonly List<Button> m_choiceButtons = [];
    [FromLayout] private readonly List<Label> m_choiceTexts = [];
    [FromLayout] private readonly SceneObject m_outcomeRoot = null!;
    [FromLayout] private readonly CharacterRenderPanel m_speakerAnchor = null!;
    [FromLayout] private readonly Label m_answerText = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;

    /// <summary>Shown instead of rewards if there was a better answer.</summary>
    [FromLayout] private readonly Label m_noReward = null!;

    private AdventureCardTemplate? m_card;

    public static void OpenUI(BoardGameInstance game, AdventureCardTemplate card, Action onClose)
    {
        if (Open<AdventureCardUI>(MORVUISettings.Instance.AdventureCardUITID, game, onClose) is { } screen)
            screen.Ask(card);
        else
            Resolve(game, 0, _ => { });
    }

    private static void Resolve(BoardGameInstance game, int choice, Action<InventoryModifyingResponseMessage> onAnswer) =>
        PlayerDataManager.Instance.ResolveAdventureCard(game.CurrentBoardInstance, choice, (answer, _) => onAnswer(answer),
            new BoardNetworkErrorHandler(game.BoardTID, () => Resolve(game, choice, onAnswer)));

    private void Ask(AdventureCardTemplate card)
    {
        m_card = card;
        ShowCard("TABLE_MEETING", card);
        m_questionRoot.IsActive = true;
        m_outcomeRoot.IsActive = false;
        m_speakerAnchor.Owner.IsActive = false;
        foreach (var (index, button) in m_choiceButtons.Index())
        {
            button.Owner.IsActive = index < card.Choices.Count;
            button.IsInteractable = true;
            m_choiceTexts[index].SetText(card.GetChoice(index)?.ChoiceText);
        }
    }

    [FromLayout]
    private void OnChoiceClicked(int index)
    {
        m_choiceButtons.ForEach(button => button.IsInteractable = false);
        Resolve(Game, index, answer =>
        {
            // Hold the rewards back right away, so that the counters don't change before the coins fly.
            Game.GameSession.HoldBack(answer, AccountingHelpers.ADVENTURE_CARD_REWARD);
            StartRoutine(Answer(m_card!.Choices[index], Game.GameSession.GainsOf(answer, AccountingHelpers.ADVENTURE_CARD_REWARD)));
        });
    }

    /// <summary>Plays the dialogue after the player's choice, then shows the outcome.</summary>
    private IEnumerator Answer(AdventureCardTemplate.AdventureCardChoice choice, List<DisplayInfo> gains)
    {
        var talk = new ShowDialogueStep(choice.DialogueTID);
        talk.StartStep(Game);
        while (talk.UpdateStep(Game) == StepState.Processing)
            yield return Wait.Frame;
        ShowOutcome(choice, gains);
    }

    private void ShowOutcome(AdventureCardTemplate.AdventureCardChoice choice, List<DisplayInfo> gains)
    {
        m_questionRoot.IsActive = false;
        m_outcomeRoot.IsActive = true;
        Page.SetDescription(choice.OutcomeText);
        m_answerText.SetText(choice.ChoiceText);
        var speaker = Game.GameSession.Loader.LoadAsset<CombatantTemplate>(choice.CombatantTID);
        m_speakerAnchor.Owner.IsActive = speaker is not null;
        m_speakerAnchor.Initialize(speaker);
        m_rewards.Initialize(gains, nameof(AdventureCardUI));
        m_noReward.Owner.IsActive = gains.Count == 0;
        AudioManager.PlaySound(gains.Count > 0 ? "find" : "page");
    }

    [FromLayout]
    private void OnContinueClicked() => Collect(m_rewards);
}
