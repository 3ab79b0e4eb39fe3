using MORV.Shared;

namespace Platform.Goals;

/// <summary>For what a player does only once, perhaps long before the goal begins to count.</summary>
public abstract class AutoCompleteProgressCounter<T> : ProgressCounterT<T> where T : EventData;

public interface IAutoCompleteProgressCounter
{
    /// <summary>The player has done it already.</summary>
    bool ShouldAutoComplete(GameSession gameSession);
}
