namespace MORV.Client;

/// <summary>How the battles of one game mode are entered and left, and how their end is told.</summary>
public interface IEncounterOwnerOnScreen
{
    /// <summary>False: nobody ever beats that foe, and so a fight against it is never lost either.</summary>
    bool CanBeWon { get; }

    /// <summary>On the button that leads back after a defeat.</summary>
    LocalizationText ReturnButtonText { get; }

    /// <summary>The screen on which the team is chosen; 0: the usual one.</summary>
    int GetCharacterSelectUITID();

    /// <summary>The screen that shows how a battle ended; 0: the usual one.</summary>
    int GetCombatSummaryUITID();

    /// <summary>If not, it tells the player why.</summary>
    bool CanFightCombat(CombatPhaseInitInfo initInfo);

    /// <summary>Asks the service, and hands its answer on.</summary>
    void EnterEncounter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler);

    bool CanPracticeCombat(CombatPhaseInitInfo initInfo);

    /// <summary>Like <see cref="EnterEncounter"/>, for a battle that costs nothing and brings nothing.</summary>
    void PracticeEncounter(CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler);

    void OnEnterEncounterResult(CombatPhaseInitInfo initInfo, PlayerDataResponseStatus status);

    /// <summary>For a mode in which others attack the player: keeps the chosen team as their defence.</summary>
    void SaveDefenseTeam(CombatPhaseInitInfo initInfo, Action onSuccess);

    /// <summary>The player has left the choice of the team, with or without a fight.</summary>
    void OnTeamSelectionClosed(CombatPhaseInitInfo initInfo);

    /// <param name="battle">Null: it wasn't fought.</param>
    /// <returns>Null: as everywhere, with advice after a defeat.</returns>
    BattleVerdict? GetVerdict(CombatInstance? battle, bool isWin);

    GamePhase GetReturnPhase();

    /// <summary>What the player is asked on leaving a battle: what becomes of it, and of what it has cost.</summary>
    LocalizationText GetExitPrompt(LocSettings texts);

    /// <summary>For a mode with <see cref="EncounterOwner.HasLeaderboard"/>.</summary>
    void OpenLeaderboard();
}

/// <summary>What most game modes do: any valid team may fight, and a battle that the service has opened begins.</summary>
public abstract class EncounterOwnerOnScreen<TOwner>(TOwner it) : OnScreen<TOwner>(it), IEncounterOwnerOnScreen
    where TOwner : EncounterOwner
{
    public virtual bool CanBeWon => true;

    public abstract LocalizationText ReturnButtonText { get; }

    public virtual int GetCharacterSelectUITID() => tid.NULL;

    public virtual int GetCombatSummaryUITID() => tid.NULL;

    public virtual bool CanFightCombat(CombatPhaseInitInfo initInfo)
    {
        if (It.HasValidTeam(initInfo))
            return true;
        MessageBox.OK(Session.LocSettings.m_invalidTeam);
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
        LogSubSystem.Create(nameof(EncounterOwner)).Error("Nobody attacks the player in this mode.");

    public virtual void OnTeamSelectionClosed(CombatPhaseInitInfo initInfo)
    {
    }

    public virtual BattleVerdict? GetVerdict(CombatInstance? battle, bool isWin) => null;

    public abstract GamePhase GetReturnPhase();

    public abstract LocalizationText GetExitPrompt(LocSettings texts);

    public virtual void OpenLeaderboard()
    {
    }
}

/// <summary>The console's battles begin without asking anybody.</summary>
internal sealed class DebugEncounterOwnerOnScreen(DebugEncounterOwner it) : EncounterOwnerOnScreen<DebugEncounterOwner>(it)
{
    public override LocalizationText ReturnButtonText => "BATTLE_BACK";

    public override void EnterEncounter(
        CombatPhaseInitInfo initInfo, Action<CombatPhaseInitInfo, PlayerDataResponseStatus> responseHandler) =>
        responseHandler(initInfo, PlayerDataResponseStatus.None);

    /// <summary>Wherever the player came from, nothing of it counts.</summary>
    public override LocalizationText GetExitPrompt(LocSettings texts) => texts.m_guildBossPracticeExitPrompt;

    public override GamePhase GetReturnPhase() => new LobbyPhase();
}
