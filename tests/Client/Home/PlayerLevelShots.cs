namespace MORV.Tests;

/// <summary>The second of two levels at once, with something that it opens.</summary>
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
