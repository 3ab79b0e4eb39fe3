namespace MORV.Client;

/// <summary>A screen that shows the six things in the drawer.</summary>
public abstract class StashContentsUI : BoardStepUI
{
    private readonly List<StashOutcome> m_outcomes = [];

    protected IReadOnlyList<StashOutcome> Outcomes => m_outcomes;

    /// <summary>The picture of the face that picks an outcome.</summary>
    protected int FaceTID(int index) => DiceFaces.PictureOf(Game.CurrentBoardInstance.StashRewardDieCollection.Dice[0], index);

    /// <summary>What each face would pay now.</summary>
    /// <param name="isMended">What a thief has broken is whole again.</param>
    protected void ShowForge(bool isMended = false)
    {
        var outcomes = Game.SaveData.GetForgeOutcomes(isMended ? [] : Game.SaveData.m_sabotagedForgeIndexes);
        for (var index = 0; index < m_outcomes.Count; index++)
            ShowOutcome(index, outcomes);
    }

    protected void ShowOutcome(int index, IReadOnlyList<SKUAmount>? outcomes) => m_outcomes[index].Show(
        Game.GameSession, outcomes?.ElementAtOrDefault(index), FaceTID(index), Game.SaveData.m_sabotagedForgeIndexes.Contains(index));
}

/// <summary>From the board: what the drawer holds, and how it is filled.</summary>
public sealed class StashQuickInfoUI : StashContentsUI
{
    public static void OpenUI(BoardGameInstance game) =>
        Open<StashQuickInfoUI>(MORVUISettings.Instance.m_stashQuickInfoUITID, game, null)?.ShowForge();

    private void OnCloseClicked() => UIManager.CloseUI(this);
}

/// <summary>A thief has broken something in the drawer; or the token is home, where that is mended.</summary>
public sealed class ForgeSabotagedUI : StashContentsUI
{
    private readonly Label m_text = null!;

    public static void OpenUI(BoardGameInstance game, bool isRepaired, Action? onClose)
    {
        if (Open<ForgeSabotagedUI>(MORVUISettings.Instance.m_forgeSabotagedUITID, game, onClose) is not { } screen)
            return;
        screen.m_text.SetText(isRepaired ? "TABLE_STASH_MENDED"
            : game.CurrentBoardInstance.Tiles.Any(tile => tile.IsHomeTile) ? "TABLE_STASH_BROKEN"
            : "TABLE_STASH_STAYS_BROKEN");
        screen.ShowForge(isRepaired);
        AudioManager.PlaySound(isRepaired ? "home" : "weaken");
    }

    private void OnCloseClicked() => UIManager.CloseUI(this);
}
