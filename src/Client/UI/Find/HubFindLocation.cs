namespace MORV.Client;

/// <summary>A place that is opened from the hub. Going there leaves the current game mode, which may ask the player for confirmation first.</summary>
internal abstract class HubFindLocation<TRule>(TRule rule) : OnScreen<TRule>(rule), IFindUILocation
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

    public virtual bool IsHere => false;

    /// <summary>Returns the reason why the player can't go there, or null if they can.</summary>
    public abstract LocalizationText? GetFindUICantGoToLocationMessage(string? locationData, FindLocationTypes locationType);

    /// <summary>Returns the destination that the data names, or null if there is none.</summary>
    protected abstract HomePhaseDestinationInfo? DestinationOf(string? locationData);
}
