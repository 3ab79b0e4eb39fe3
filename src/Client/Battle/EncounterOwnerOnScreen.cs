namespace MORV.Client;

/// <summary>The screen half of an encounter owner: how the battles of a game mode are entered and left, and how their result is described.</summary>
public interface IEncounterOwnerOnScreen
{
    /// <summary>Whether the team selection describes the player's odds. There are none against an enemy who always gets up again.</summary>
    bool HasOdds { get; }

    /// <summary>The label of the button that leads back after a defeat.</summary>
    LocalizationText ReturnButtonText { get; }

    /// <summary>Returns the screen for selecting the team, or 0 for the usual one.</summary>
    int GetCharacterSelectUITID();

    /// <summary>Returns the summary screen after a battle, or 0 for the usual one.</summary>
    int GetCombatSummaryUITID();

    /// <summary>Returns whether the battle can be fought. If not, tells the player why.</summary>
    bool CanFightCombat(CombatPhaseInitInfo initInfo);

    /// <summary>Sends the request to enter the battle, and passes the answer on.</summary>
    void EnterEncounter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler);

    bool CanPracticeCombat(CombatPhaseInitInfo initInfo);

    /// <summary>Does the same as <see cref="EnterEncounter"/> for a battle without costs and rewards.</summary>
    void PracticeEncounter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler);

    void OnEnterEncounterResult(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status);

    /// <summary>Saves the selected team as the player's defence, in a mode in which players attack each other.</summary>
    void SaveDefenseTeam(CombatPhaseInitInfo initInfo, Action onSuccess);

    /// <summary>Called when the player has left the team selection, with or without a battle.</summary>
    void OnTeamSelectionClosed(CombatPhaseInitInfo initInfo);

    /// <summary>Whether the player has reached the battle's goal. In some modes that is possible without beating all enemies.</summary>
    bool HasWon(CombatInstance battle);

    /// <param name="battle">Null if there was no battle.</param>
    /// <returns>Null for the usual verdict, which includes advice after a defeat.</returns>
    BattleVerdict? GetVerdict(CombatInstance? battle, bool isWin);

    GamePhase GetReturnPhase();

    /// <summary>Called when the player leaves the battle.</summary>
    /// <param name="next">Not always the return phase, because the summary also leads to other places.</param>
    void OnBattleLeft(GamePhase next);

    /// <summary>Returns the question when the player wants to leave a battle. It says what happens to the battle and to its costs.</summary>
    LocalizationText GetExitPrompt(LocSettings texts);

    /// <summary>Opens the leaderboard, if <see cref="EncounterOwner.HasLeaderboard"/> is set.</summary>
    void OpenLeaderboard();
}

/// <summary>The usual behaviour of a game mode: any valid team may fight, and the battle begins when the service has accepted the request.</summary>
public abstract class EncounterOwnerOnScreen<TOwner>(TOwner rule) : OnScreen<TOwner>(rule), IEncounterOwnerOnScreen
    where TOwner : EncounterOwner
{
    public virtual bool HasOdds => true;

    public abstract LocalizationText ReturnButtonText { get; }

    public virtual int GetCharacterSelectUITID() => tid.NULL;

    public virtual int GetCombatSummaryUITID() => tid.NULL;

    public virtual bool CanFightCombat(CombatPhaseInitInfo initInfo)
    {
        if (Rule.HasValidTeam(initInfo))
            return true;
        MessageBox.OK(Session.LocSettings.InvalidTeam);
        return false;
    }

    public abstract void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler);

    public virtual bool CanPracticeCombat(CombatPhaseInitInfo initInfo) => false;

    public virtual void PracticeEncounter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        LogSubSystem.Create(nameof(EncounterOwner)).Error("Encounter can not be practiced.");

    public virtual void OnEnterEncounterResult(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status)
    {
        if (status == PlayerDataResponseStatus.None)
            GameManager.Instance.SetNextPhase(new CombatPhase(initInfo));
    }

    public virtual void SaveDefenseTeam(CombatPhaseInitInfo initInfo, Action onSuccess) =>
        LogSubSystem.Create(nameof(EncounterOwner)).Error("This mode has no defence team.");

    public virtual void OnTeamSelectionClosed(CombatPhaseInitInfo initInfo)
    {
    }

    public virtual bool HasWon(CombatInstance battle) => battle.EndState == CombatEndState.Victory;

    public virtual BattleVerdict? GetVerdict(CombatInstance? battle, bool isWin) => null;

    public abstract GamePhase GetReturnPhase();

    public virtual void OnBattleLeft(GamePhase next)
    {
    }

    public abstract LocalizationText GetExitPrompt(LocSettings texts);

    public virtual void OpenLeaderboard()
    {
    }
}

/// <summary>The screen half of developers' battles, which begin without a request to the service.</summary>
internal sealed class DebugEncounterOwnerOnScreen(DebugEncounterOwner rule) : EncounterOwnerOnScreen<DebugEncounterOwner>(rule)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK";

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        responseHandler(initInfo, PlayerDataResponseStatus.None);

    /// <summary>Says that the battle doesn't count, because that is always true for these.</summary>
    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.GuildBossPracticeExitPrompt;

    public override GamePhase GetReturnPhase() => new LobbyPhase();
}
