namespace MORV.Client;

/// <summary>The result of a skill check: the total, and its consequences. Success and failure have different layouts.</summary>
public sealed class SkillCheckResultUI : BoardStepUI
{
    private const int SUCCESS = 1;

    [FromLayout] private readonly Label m_totalText = null!;
    [FromLayout] private readonly SkillCheckPreview m_outcome = null!;

    /// <param name="modifier">The hero's bonus on the roll.</param>
    public static void OpenUI(
        BoardGameInstance game, BaseSkillCheckCardTemplate card, OutcomeTableRollResponseMessage answer, int thrown, int modifier, Action onClose)
    {
        var session = game.GameSession;
        var isSuccess = answer.OutcomeIndex == SUCCESS;
        var settings = MORVUISettings.Instance;
        if (Open<SkillCheckResultUI>(isSuccess ? settings.SkillCheckSuccessUITID : settings.SkillCheckFailUITID, game, onClose) is not { } screen)
            return;

        screen.m_totalText.SetText("TABLE_TRIAL_TOTAL",
            MadlibBlock.With("CUR", thrown).AddArg("MOD", modifier).AddArg("AMT", thrown + modifier).AddArg("MAX", card.RollRequirement));
        screen.m_outcome.Show(session, session.GainsOf(answer, AccountingHelpers.SKILL_CHECK_CARD_REWARD),
            card.GetEncounterModifier(isSuccess));
        AudioManager.PlaySound(isSuccess ? "goal" : "weaken");
    }

    [FromLayout]
    private void OnContinueClicked() => Collect(m_outcome.Rewards);
}
