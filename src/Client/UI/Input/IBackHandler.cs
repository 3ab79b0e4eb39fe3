namespace MORV.Client;

/// <summary>On a screen or a part of it where the back key first closes a list or undoes a choice, before the screen is left.</summary>
public interface IBackHandler
{
    /// <returns>False: there was nothing to undo.</returns>
    bool StepBack();
}
