namespace MORV.Client;

/// <summary>A screen that a board step waits for. It calls back once when it goes away, by whatever way.</summary>
public abstract class BoardStepUI : Component
{
    private Action? m_onClose;

    /// <summary>Null only before its first opening.</summary>
    protected BoardGameInstance Game { get; private set; } = null!;

    /// <returns>Null, after <paramref name="onClose"/> has been called, when the screen doesn't open.</returns>
    protected static T? Open<T>(int screenTID, BoardGameInstance game, Action? onClose) where T : BoardStepUI
    {
        if (UIManager.OpenTracked<T>(screenTID) is not { } screen)
        {
            onClose?.Invoke();
            return null;
        }

        (screen.Game, screen.m_onClose) = (game, onClose);
        AudioManager.PlaySound("card-turn");
        return screen;
    }

    /// <summary>Lets all that is held back fly from a list to its counters, and closes.</summary>
    protected void Collect(DisplayInfoListVisual rewards)
    {
        SKUTravel.StartAllTravel(rewards.Owner);
        UIManager.CloseUI(this);
    }

    protected override void OnDeactivated()
    {
        (var onClose, m_onClose) = (m_onClose, null);
        onClose?.Invoke();
    }
}
