namespace MORV.Client;

/// <summary>A screen for which a board step waits. It calls back once when it closes, for whatever reason.</summary>
public abstract class BoardStepUI : Component
{
    /// <summary>Only null before the screen was first opened.</summary>
    protected BoardGameInstance Game { get; private set; } = null!;

    protected Action? OnClose { get; set; }

    /// <summary>Returns the participant for rules that depend on the board.</summary>
    public EventParticipant GetBoardEvent() => Game.CreateBoardParticipant();

    /// <returns>Null if the screen can't be opened. <paramref name="onClose"/> was called already in this case.</returns>
    protected static T? Open<T>(int screenTID, BoardGameInstance game, Action? onClose) where T : BoardStepUI
    {
        if (UIManager.OpenTracked<T>(screenTID) is not { } screen)
        {
            onClose?.Invoke();
            return null;
        }

        screen.Game = game;
        screen.OnClose = onClose;
        AudioManager.PlaySound("card-turn");
        return screen;
    }

    /// <summary>Makes all held back rewards fly from a list to their counters, and closes the screen.</summary>
    protected void Collect(DisplayInfoListVisual rewards)
    {
        SKUTravel.StartAllTravel(rewards.Owner);
        UIManager.CloseUI(this);
    }

    protected override void OnDeactivated()
    {
        var onClose = OnClose;
        OnClose = null;
        onClose?.Invoke();
    }
}
