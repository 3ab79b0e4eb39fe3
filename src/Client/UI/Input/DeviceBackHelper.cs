namespace MORV.Client;

/// <summary>Offers the back key to the open screens, from the top down, until one takes it.</summary>
public static class DeviceBackHelper
{
    private static readonly Dictionary<SceneObject, Func<bool>> sm_backEvents = [];

    static DeviceBackHelper() => AppStatics.OnReset(sm_backEvents.Clear);

    /// <param name="screen">A component on the root of a screen. A screen has one handler: the latest.</param>
    /// <param name="onBackPressed">True: it took the key.</param>
    public static void AddBackEvent(Component screen, Func<bool> onBackPressed) => sm_backEvents[screen.Owner] = onBackPressed;

    public static void RemoveBackEvent(Component screen) => sm_backEvents.Remove(screen.Owner);

    public static void OnBackPressed()
    {
        var ui = UIManager.Instance;
        if (ui.IsInTransition || LoadingOverlay.IsShown && ui.ModalOverlay is null)
            return;

        foreach (var screen in ui.OpenUIs.ToList())
        {
            if (sm_backEvents.GetValueOrDefault(screen.Owner)?.Invoke() == true || screen.IsModal)
                return;
            if (ui.CanPop(screen))
            {
                ui.PopUI();
                return;
            }
        }
    }
}
