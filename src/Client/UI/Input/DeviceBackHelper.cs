namespace MORV.Client;

/// <summary>Offers the back key to the open screens, from the top down, until one takes it.</summary>
public static class DeviceBackHelper
{
    /// <summary>Seconds between the two halves of a double press, at most.</summary>
    private const double DOUBLE_PRESS = 0.5;

    private static readonly OrderedDictionary<SceneObject, BackPressedEvent> sm_backEvents = [];
    private static double? sm_takenAt;

    static DeviceBackHelper() => AppStatics.OnReset(() =>
    {
        sm_backEvents.Clear();
        sm_takenAt = null;
    });

    /// <returns>True: it took the key.</returns>
    public delegate bool BackPressedEvent();

    /// <summary>
    /// A press before this one has only just been taken. Who leaves a page may leave the next one as quickly, but doesn't mean to open
    /// the menu that the key opens where there is nothing left to close.
    /// </summary>
    public static bool IsDoublePress => Clock.RealNow - Clock.RealDelta < sm_takenAt + DOUBLE_PRESS;

    /// <summary>The player has clicked something that may take a moment to open.</summary>
    public static void NoteClick() => sm_takenAt = Clock.RealNow;

    /// <param name="screen">The root of a screen. A screen has one handler: the latest.</param>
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
        // The developer's console lies above all screens, and isn't one of them.
        if (CSRManager.HasInstance && CSRManager.Instance.IsCSRMenuSeen)
            CSRManager.Instance.GoBack();
        else if (UIManager.HasInstance)
            OfferToScreens(UIManager.Instance);
        else
            OfferToNewestFirst();
    }

    /// <summary>Only a screen that needs no service can be left, and a box answered. Where there is none, the phase may still open one.</summary>
    public static void OnBackPressedWhileWaiting()
    {
        var top = UIManager.Instance.OpenUIs.FirstOrDefault(static screen => screen.IsModal);
        if (SwallowsKey(top))
            return;
        if (top is null)
            GameManager.Instance.CurrentGamePhase?.OnUnhandledBack();
        else if (top.TID == MessageBox.TID || top.Owner.GetBelow<WorksWhileWaiting>() is not null)
            Offer(top.Owner);
    }

    private static void OfferToScreens(UIManager ui)
    {
        if (LoadingOverlay.IsShown && ui.ModalOverlay is null)
            return;

        foreach (var screen in ui.OpenUIs.ToList())
        {
            // What lies above all priorities isn't asked, but its overlay covers the rest as any other does.
            var isAsked = screen.Priority <= UIManager.MAX_PRIORITY;
            if (isAsked && SwallowsKey(screen))
                return;
            if (isAsked && Offer(screen.Owner) || screen.IsModal)
                return;
            if (isAsked && ui.CanPop(screen))
            {
                ui.PopUI();
                return;
            }
        }
    }

    /// <summary>It has had its key and leaves, or has only just come: the key is for nobody. A toast never answers, and hinders no key.</summary>
    private static bool SwallowsKey(UIScreen? screen) => screen is { State: UIState.Closing } or { IsUnseen: true }
        && (screen.IsModal || sm_backEvents.ContainsKey(screen.Owner));

    /// <summary>What lies open on a screen closes before the screen, whoever answers the key there.</summary>
    private static bool Offer(SceneObject screen)
    {
        if (!screen.All<IBackHandler>().Exists(static it => it.StepBack()) && sm_backEvents.GetValueOrDefault(screen)?.Invoke() != true)
            return false;
        sm_takenAt = Clock.RealNow;
        return true;
    }

    private static void OfferToNewestFirst()
    {
        foreach (var onBackPressed in sm_backEvents.Values.Reverse().ToList())
        {
            if (onBackPressed())
                return;
        }
    }
}
