namespace MORV.Client;

/// <summary>Lifts a cube beneath it so that its lowest corner stays on the table, however it is turned.</summary>
public sealed class RestingCube : Component
{
    private SceneObject Cube => field ??= Owner.Find("m_visualAnchor")!;

    protected override void OnActivated() => OnLateUpdate();

    protected override void OnLateUpdate()
    {
        var height = (Math.Abs(Cube.Right.Y) + Math.Abs(Cube.Up.Y) + Math.Abs(Cube.Forward.Y)) * Cube.LocalScale.Y / 2;
        if (height != Owner.LocalPosition.Y)
            Owner.LocalPosition = Vector3.UnitY * height;
    }
}
