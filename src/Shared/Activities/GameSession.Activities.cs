namespace MORV.Shared;

// The tower, the bounty board and the map.
public sealed partial class GameSession
{
    public event Action? OnTowerDataUpdated;
    public event Action? OnBountyBoardDataUpdated;

    public AdventureMapSettings AdventureMapSettings => Settings<AdventureMapSettings>(tid.Of("settings/adventure-map"));
    public TowerSettings TowerSettings => Settings<TowerSettings>(MORVConsts.TOWER_SETTINGS_TID);
    public BountyBoardSettings BountyBoardSettings => Settings<BountyBoardSettings>(MORVConsts.BOUNTY_BOARD_SETTINGS_TID);
    public TowerModeDescriptor? TowerMode => Loader.LoadAsset<TowerModeDescriptor>(TowerSettings.TowerModeDescriptor);
    public bool IsTowerMode => CurrentGameMode is TowerModeDescriptor;
    public bool IsBountyMode => CurrentGameMode is BountyBoardSettings;
    public bool AreBountyBoardsUnlocked => BountyBoardSettings.AreBountyBoardsUnlocked(this);

    /// <summary>The board of the floor that the tower run has reached; 0 if there is no run.</summary>
    public int CurrentTowerBoardTID => BoardSaveData.TowerState.GetRemainingFloors(TowerSettings).FirstOrDefault()?.BoardTID ?? 0;

    /// <summary>Returns the mode in which a board is played, or null for the campaign and its journeys.</summary>
    public IGameMode? GetGameModeOfBoard(int boardTID) =>
        TowerSettings.IsTowerBoard(boardTID) ? TowerMode
        : BountyBoardSettings.IsBountyBoard(boardTID) ? BountyBoardSettings
        : LootLagoonActivityTemplate.GetTemplateForBoard(this, boardTID) as IGameMode
            ?? TwilightHallsActivityTemplate.GetTemplateForBoard(this, boardTID);

    public BountyBoardSaveData.BountySaveData? GetBounty(int boardTID) => BoardSaveData.BountyBoardData.FindBountyByBoardTID(boardTID);

    public void UpdateTowerData(TowerStateSaveData? towerState)
    {
        if (towerState is null)
            return;
        BoardSaveData.UpdateTowerData(towerState);
        Raise(OnTowerDataUpdated);
    }

    public void EndTowerSession()
    {
        BoardSaveData.EndTowerSession();
        LeaveTowerMode();
    }

    public void LeaveTowerMode()
    {
        if (IsTowerMode)
            SetCurrentGameMode(null);
    }

    public void UpdateBountyBoardData(BountyBoardSaveData? data)
    {
        if (data is null)
            return;
        BoardSaveData.UpdateBountyBoardData(data);
        Raise(OnBountyBoardDataUpdated);
    }
}
