namespace MORV.Tests;

/// <summary>The screen for the second of two new levels, which unlocks something.</summary>
internal sealed class PlayerLevelUpShot : IShot
{
    public void Show(GameRig game)
    {
        var user = game.Session.UserSaveData.DeepCopy();
        user.DisplayedPlayerProgression.SetLevel(11);
        user.PlayerProgression.SetLevel(11);
        game.Enter(new HomePhase());
        PlayerLevelUpUI.OpenUI(user, null);
        game.App.Run(1.5f);
    }
}
