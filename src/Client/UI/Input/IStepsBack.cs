namespace MORV.Client;

/// <summary>On the root of a screen where the back key first undoes something, such as a choice, before the screen is left.</summary>
public interface IStepsBack
{
    /// <returns>False: there was nothing to undo.</returns>
    bool StepBack();
}
