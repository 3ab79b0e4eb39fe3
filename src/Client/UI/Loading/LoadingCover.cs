namespace MORV.Client;

/// <summary>
/// On a loading screen. No press is meant for what comes up behind it, but a hand may rest there already: it can press as soon as the
/// screen has gone.
/// </summary>
public sealed class LoadingCover : Component, IPassingCover
{
    bool IPassingCover.IsLeaving(SceneObject it) => UIManager.Instance.ScreenOf(it) is { IsClickThrough: true };

    bool IPassingCover.IsNew(SceneObject? it) => LoadingScreen.HidesAll;
}
