namespace MORV.Client;

/// <summary>A place that the hub opens. The way there leads out of the game mode, which may ask the player first.</summary>
internal abstract class HubFindLocation<TRule>(TRule it) : OnScreen<TRule>(it), IFindUILocation
{
    public virtual int GetFindUISprite(string? locationData, FindLocationTypes locationType) => tid.NULL;

    public virtual LocalizationText? GetFindUIName(string? locationData, FindLocationTypes locationType, bool altName) =>
        FindSettings.Instance.AppearanceOf(locationType)?.Name;

    public void PerformGoButtonAction(string? locationData, FindLocationTypes locationType, Action? completeHandler)
    {
        if (DestinationOf(locationData) is not { } destination)
        {
            completeHandler?.Invoke();
            return;
        }
        GameModeHelpers.TryChangeGameMode(Go, completeHandler);

        void Go()
        {
            HomePhase.GoToDestination(destination);
            completeHandler?.Invoke();
        }
    }

    public virtual bool GetShowInFindUI(string? locationData, FindLocationTypes locationType) => true;

    public bool CanGoToLocation(string? locationData, FindLocationTypes locationType) =>
        GetFindUICantGoToLocationMessage(locationData, locationType) is null;

    public virtual bool IsHere(string? locationData) => false;

    /// <summary>Null: the player can go there.</summary>
    public abstract LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType);

    /// <summary>Null: the data names nothing.</summary>
    protected abstract HomePhaseDestinationInfo? DestinationOf(string? locationData);
}
