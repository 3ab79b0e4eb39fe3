namespace MORV.Client;

/// <summary>A screen, or a part of one, where the back key first closes a list or undoes a choice before it leaves the screen.</summary>
public interface IBackHandler
{
    /// <returns>False if there was nothing to undo.</returns>
    bool StepBack();
}
