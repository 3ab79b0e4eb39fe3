namespace MORV.Client;

/// <summary>The screen half of a kind of dungeon.</summary>
public interface IDungeonKindOnScreen
{
    HomePhase.Destination HomePhaseDestination { get; }

    /// <summary>Opens the list of its dungeons, if it has one.</summary>
    void OpenUI();

    void OpenDifficultySelectionUI(DungeonTemplate template, int groupID);

    void GoToProgressLocation() => HomePhase.GoToDestination(HomePhaseDestination);

    bool HasCompletedTutorial() => false;

    /// <summary>Asks whether the player wants to pay for an additional attempt.</summary>
    void OpenBonusAttemptPurchaseUI(DungeonTemplate template, Action onConfirm, Action? onCancel) => onCancel?.Invoke();
}
