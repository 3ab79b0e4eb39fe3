namespace MORV.Shared;

/// <summary>The player's own level, teams and unseen things.</summary>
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

    /// <summary>The perks of the player's VIP level; null when the table has no such level.</summary>
    public VipProgressionCost? VipPerks => GameSettings.GetVipProgression(Loader)?.GetCostForIndex(UserSaveData.VipProgression.Level);

    /// <summary>The seed of the next battle, as the service last sent it.</summary>
    public int GetCombatSeed() => TeamsSaveData.Seed;

    public void SetBoardTeam(IReadOnlyList<string>? newBoardTeam) => TeamsSaveData.SetBoardTeam(newBoardTeam);

    public IReadOnlyList<string>? GetTeamByType(int gameModeTID) => TeamsSaveData.GetTeamByType(gameModeTID);

    public void SetTeamByType(int teamTypeTID, IReadOnlyList<string>? newTeam) => TeamsSaveData.SetTeamByType(teamTypeTID, newTeam);

    public int GetAdditionalBountyBoardAttemptsGrantedByVIP() => VipPerks?.m_bountyBoardExtraAttempts ?? 0;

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
