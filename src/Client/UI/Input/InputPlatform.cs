namespace MORV.Client;

/// <summary>Reads one kind of input device and reports to the <see cref="InputSystem"/>.</summary>
public abstract class InputPlatform
{
    /// <summary>Called once per frame.</summary>
    public abstract void Update();

    protected static bool IsOverUI(int touchID) => Ui.IsOverWidget(touchID);
}
