using Platform.Patch;

namespace MORV.Tests;

/// <summary>The boot screen in the middle of an update.</summary>
internal class BootShot : IShot
{
    public virtual void Show(GameRig game)
    {
        var boot = Hold(game);
        boot.OnPatchUpdate(
            AssetFactoryPatcher.Instance, new(DownloadEvent.Progress, RequiresProgressBar: true, 1 << 20, OverallProgress: 0.62f));
        game.App.Run(0.2f);
    }

    /// <summary>Holds the boot by a consent that the player never gives.</summary>
    protected static UIPatching Hold(GameRig game)
    {
        CoreManagers.Register<IPrivacyConsent>(new NeverLoaded());
        UIPatching.Boot(game.Service.Address);
        game.RunUntil(() => Scene.All<UIPatching>() is [{ CurrentStage: UIPatching.Stage.Confirm_PrivacyPolicy }] && LoadingScreen.IsShown);
        return Scene.All<UIPatching>().Single();
    }

    private sealed record NeverLoaded(bool IsLoaded = false, bool IsUpdateRequired = false) : IPrivacyConsent
    {
        public void ResetOptIn()
        {
        }
    }
}

internal sealed class BootPromptShot : BootShot
{
    public override void Show(GameRig game)
    {
        Hold(game).OpenMessagePrompt(MessagePromptType.CRC_MISMATCH, UIPatching.Stage.CheckForPatchOnWeb);
        game.App.Run(1);
    }
}
