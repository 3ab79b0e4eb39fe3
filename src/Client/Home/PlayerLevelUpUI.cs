namespace MORV.Client;

/// <summary>Tells the player of a new level, and of what came with it.</summary>
public static class PlayerLevelUpUI
{
    /// <summary>For a quiet moment. Levels that were reached since the last one are shown together.</summary>
    /// <returns>Null: there is nothing to tell.</returns>
    public static RewardsUI? TryOpenUI()
    {
        var (player, progress) = (PlayerDataManager.Instance, GameManager.Session.UserSaveData.PlayerProgression);
        if (RewardsUI.OpenUI(player.LevelUpDisplayInfos) is not { } screen)
            return null;

        screen.SetTitle("HOME_LEVEL_UP", MadlibBlock.With("AMT", progress.LevelDisplay));
        AudioManager.PlaySound("level-up");
        player.ClearLevelUpDisplayInfos();
        player.SetPlayerDisplayLevel(progress.Level, progress.XP, null, new SilentNetworkErrorHandler());
        return screen;
    }
}
