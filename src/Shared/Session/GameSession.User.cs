namespace MORV.Shared;

/// <summary>The player's level, teams and alerts.</summary>
public sealed partial class GameSession
{
    public event Action? OnUserDataUpdated;
    public event Action? OnVipProgressUpdated;

    public UserSaveData UserSaveData => Container<UserSaveData>();
    public TeamsSaveDataContainer TeamsSaveData => Container<TeamsSaveDataContainer>();
    public AlertsSaveDataContainer AlertsSaveData => Container<AlertsSaveDataContainer>();
    public MORVTutorialSaveData TutorialSaveData => Container<MORVTutorialSaveData>();
    public SubscriptionSettings SubscriptionSettings => Settings<SubscriptionSettings>(SubscriptionSettings.DefaultTID);
    public SubscriptionSaveDataContainer? Subscriptions { get; private set; }

    public IReadOnlyList<string> BoardTeam => TeamsSaveData.BoardTeam;
    public IReadOnlyList<string> PvPTeam => TeamsSaveData.PvPTeam;
    public bool IsPracticeCombat => TeamsSaveData.IsPracticeCombat;

    /// <summary>The perks of the player's VIP level, or null if the table doesn't contain that level.</summary>
    public VipProgressionCost? VipPerks => GameSettings.GetVipProgression(Loader)?.GetCostForIndex(UserSaveData.VipProgression.Level);

    /// <summary>The random seed of the next battle, as last sent by the service.</summary>
    public int GetCombatSeed() => TeamsSaveData.Seed;

    public void SetBoardTeam(IReadOnlyList<string>? newBoardTeam) => TeamsSaveData.SetBoardTeam(newBoardTeam);

    public IReadOnlyList<string>? GetTeamByType(int gameModeTID) => TeamsSaveData.GetTeamByType(gameModeTID);

    public void SetTeamByType(int teamTypeTID, IReadOnlyList<string>? newTeam) => TeamsSaveData.SetTeamByType(teamTypeTID, newTeam);

    public int GetAdditionalBountyBoardAttemptsGrantedByVIP() => VipPerks?.BountyBoardExtraAttempts ?? 0;

    public void UpdateUserData(UserSaveModifications? mods, bool csrForceUpdate = false)
    {
        List<UserSaveModification> changes = [.. mods?.Mods.OfType<UserSaveModification>() ?? []];
        foreach (var change in changes)
            change.ApplyModification(UserSaveData);

        if (changes.Count > 0 || csrForceUpdate)
            Raise(OnUserDataUpdated);
        if (changes.Exists(change => change is UserSaveModification_VipProgress))
            Raise(OnVipProgressUpdated);
    }

    public void UpdateTeams(TeamsModifications? mods)
    {
        if (mods is not null)
            TeamsSaveData.UpdateTeams(mods);
    }
}
