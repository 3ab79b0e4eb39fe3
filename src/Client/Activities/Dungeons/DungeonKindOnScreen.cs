namespace MORV.Client;

/// <summary>The screens of one kind of dungeon.</summary>
public interface IDungeonKindOnScreen
{
    HomePhase.Destination HomePhaseDestination { get; }

    /// <summary>The list of its dungeons, if it has one.</summary>
    void OpenUI();

    void OpenDifficultySelectionUI(DungeonTemplate template, int groupID);

    void GoToProgressLocation() => HomePhase.GoToDestination(HomePhaseDestination);

    bool HasCompletedTutorial() => false;

    /// <summary>Asks whether the player wants to pay for a further attempt.</summary>
    void OpenBonusAttemptPurchaseUI(DungeonTemplate template, Action onConfirm, Action? onCancel) => onCancel?.Invoke();
}
