namespace MORV.Client;

/// <summary>Reads one kind of device and tells <see cref="InputSystem"/> what it did.</summary>
public abstract class InputPlatform
{
    /// <summary>Once a frame.</summary>
    public abstract void Update();

    protected static bool IsOverUI(int touchID) => Ui.IsOverWidget(touchID);
}
