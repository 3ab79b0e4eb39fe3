namespace MORV.Client;

/// <summary>
/// Sits on a loading screen. Presses on it are dropped, because they can't be meant for what appears behind it. But the pointer already
/// counts as resting there, so the next press works as soon as the loading screen is gone.
/// </summary>
public sealed class LoadingCover : Component, ITemporaryCover
{
    bool ITemporaryCover.IsLeaving(SceneObject it) => UIManager.Instance.ScreenOf(it) is { IsClickThrough: true };

    bool ITemporaryCover.IsNew(SceneObject? it) => LoadingScreen.HidesAll;
}
