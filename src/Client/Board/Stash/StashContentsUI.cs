namespace MORV.Client;

/// <summary>A screen that shows the six rewards in the stash.</summary>
public abstract class StashContentsUI : BoardStepUI
{
    [FromLayout] private readonly List<StashOutcome> m_outcomes = [];

    protected IReadOnlyList<StashOutcome> Outcomes => m_outcomes;

    /// <summary>Returns the picture of the die's face that selects this reward.</summary>
    protected int FaceTID(int index) => DiceFaces.PictureOf(Game.CurrentBoardInstance.StashRewardDieCollection.Dice[0], index);

    /// <summary>Shows the current reward for each face.</summary>
    /// <param name="isMended">Whether rewards that a thief has broken are repaired.</param>
    protected void ShowForge(bool isMended = false)
    {
        var outcomes = Game.SaveData.GetForgeOutcomes(isMended ? [] : Game.SaveData.SabotagedForgeIndices);
        for (var index = 0; index < m_outcomes.Count; index++)
            ShowOutcome(index, outcomes);
    }

    protected void ShowOutcome(int index, IReadOnlyList<SKUAmount>? outcomes) => m_outcomes[index].Show(
        Game.GameSession, outcomes?.ElementAtOrDefault(index), FaceTID(index), Game.SaveData.SabotagedForgeIndices.Contains(index));
}

/// <summary>Explains what is in the stash and how it is filled. Opened from the board's HUD.</summary>
public sealed class StashQuickInfoUI : StashContentsUI
{
    public static void OpenUI(BoardGameInstance game) =>
        Open<StashQuickInfoUI>(MORVUISettings.Instance.StashQuickInfoUITID, game, null)?.ShowForge();

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}

/// <summary>Tells the player that a thief has broken a reward in the stash, or that it was repaired on the home tile.</summary>
public sealed class ForgeSabotagedUI : StashContentsUI
{
    [FromLayout] private readonly Label m_text = null!;

    public static void OpenUI(BoardGameInstance game, bool isRepaired, Action? onClose)
    {
        if (Open<ForgeSabotagedUI>(MORVUISettings.Instance.ForgeSabotagedUITID, game, onClose) is not { } screen)
            return;
        screen.m_text.SetText(isRepaired ? "TABLE_STASH_MENDED"
            : game.CurrentBoardInstance.Tiles.Any(tile => tile.IsHomeTile) ? "TABLE_STASH_BROKEN"
            : "TABLE_STASH_STAYS_BROKEN");
        screen.ShowForge(isRepaired);
        AudioManager.PlaySound(isRepaired ? "home" : "weaken");
    }

    [FromLayout]
    private void OnCloseClicked() => UIManager.CloseUI(this);
}
