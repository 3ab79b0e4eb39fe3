using MORV.Shared;

namespace Platform.Goals;

/// <summary>A counter for something that a player does only once, possibly long before the goal begins.</summary>
public abstract class AutoCompleteProgressCounter<T> : ProgressCounterT<T> where T : EventData;

public interface IAutoCompleteProgressCounter
{
    /// <summary>Whether the player has already done it.</summary>
    bool ShouldAutoComplete(GameSession gameSession);
}
