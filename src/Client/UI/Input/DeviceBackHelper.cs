namespace MORV.Client;

/// <summary>Offers the back key to the open screens, from top to bottom, until one handles it.</summary>
public static class DeviceBackHelper
{
    private static readonly OrderedDictionary<SceneObject, BackPressedEvent> sm_backEvents = [];

    static DeviceBackHelper() => AppStatics.OnReset(sm_backEvents.Clear);

    /// <returns>Whether the key was handled.</returns>
    public delegate bool BackPressedEvent();

    /// <param name="screen">The root of a screen. Each screen has one handler; a new one replaces it.</param>
    public static void AddBackEvent(SceneObject? screen, BackPressedEvent? onBackPressed)
    {
        if (screen.Alive() && onBackPressed is not null)
            sm_backEvents[screen] = onBackPressed;
    }

    /// <param name="screen">A component on the root of a screen.</param>
    public static void AddBackEvent(Component? screen, BackPressedEvent? onBackPressed) => AddBackEvent(screen?.Owner, onBackPressed);

    public static void RemoveBackEvent(SceneObject? screen)
    {
        if (screen is not null)
            sm_backEvents.Remove(screen);
    }

    public static void RemoveBackEvent(Component? screen) => RemoveBackEvent(screen?.Owner);

    public static void OnBackPressed()
    {
        if (UIManager.HasInstance)
            OfferToScreens(UIManager.Instance);
        else
            OfferToNewestFirst();
    }

    private static void OfferToScreens(UIManager ui)
    {
        foreach (var screen in ui.OpenUIs.ToList())
        {
            // Screens above the highest priority don't receive the key, but if they are modal they still keep it from those below.
            var receivesKey = screen.Priority <= UIManager.MAX_PRIORITY;
            if (receivesKey && SwallowsKey(screen))
                return;
            if (receivesKey && Offer(screen.Owner) || screen.IsModal || screen.TID == LoadingOverlay.ModalTID)
                return;
            if (receivesKey && ui.CanPop(screen))
            {
                ui.PopUI();
                return;
            }
        }
    }

    /// <summary>Whether the screen swallows the key, because it is closing or has only just appeared. Toasts never do.</summary>
    private static bool SwallowsKey(UIScreen screen) => screen is { State: UIState.Closing } or { IsUnseen: true }
        && (screen.IsModal || sm_backEvents.ContainsKey(screen.Owner));

    /// <summary>Offers the key to a screen. Anything open within the screen is closed first, before the screen's own handler is called.</summary>
    private static bool Offer(SceneObject screen) =>
        screen.All<IBackHandler>().Exists(static it => it.StepBack()) || sm_backEvents.GetValueOrDefault(screen)?.Invoke() == true;

    private static void OfferToNewestFirst()
    {
        foreach (var onBackPressed in sm_backEvents.Values.Reverse().ToList())
        {
            if (onBackPressed())
                return;
        }
    }
}
