namespace MORV.Client;

/// <summary>Offers to win a journey at once, for a price, if it was completed before.</summary>
public sealed class SweepInspectorUI : Component
{
    [FromLayout] private readonly Label m_title = null!;
    [FromLayout] private readonly DisplayInfoListVisual m_rewards = null!;
    [FromLayout] private readonly CurrencyButtonObjects m_sweep = null!;

    private BoardTemplate? m_board;

    private CurrencyAmount Cost => new(m_board!.SweepCost!.ID, m_board.SweepCost.Amount);

    public static void OpenUI(BoardTemplate board) =>
        UIManager.OpenTracked<SweepInspectorUI>(MORVUISettings.Instance.SweepInspectorUI)?.Initialize(board);

    protected override void OnCreated() => m_sweep.Initialize(interactable: OnSweepClicked);

    private void Initialize(BoardTemplate board)
    {
        m_board = board;
        m_title.SetText("MAP_SWEEP_TITLE", MadlibBlock.With("NAME", board.Appearance?.Name));
        m_rewards.Initialize(board.SweepRewards, nameof(SweepInspectorUI));
        m_sweep.Initialize("MAP_SWEEP", Cost, interactable: true);
    }

    private void OnSweepClicked()
    {
        if (!Session.CanSpendAmount(Cost))
        {
            NotEnoughCurrencyUI.OpenUI(Cost);
            return;
        }

        PlayerDataManager.Instance.PerformRelicSweep(m_board!.TID, answer =>
        {
            UIManager.CloseUI(this);
            var screen = RewardsUI.OpenUI(answer.GetRewards());
            if (RewardsHelper.FindBox(AccountingHelpers.GetDisplayInfos(Session, m_board.SweepRewards)) is { } box)
                screen?.SetDescription("REWARDS_FROM_BOX", MadlibBlock.WithWords("NAME", () => RewardsHelper.NameWithAmount(box.Name?.Text, box.MinAmount)));
        }, new AlwaysReloadNetworkErrorHandler(OnSweepClicked));
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
