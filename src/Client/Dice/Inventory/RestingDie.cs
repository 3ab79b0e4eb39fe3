namespace MORV.Client;

/// <summary>Adjusts the height of the die below it in the hierarchy, so that its lowest corner stays on the table, however it is turned.</summary>
public sealed class RestingDie : Component
{
    public DieSolid Solid { get; set; } = DieSolid.Of(0);

    private SceneObject Die => field ??= Owner.Find("m_visualAnchor")!;

    protected override void OnActivated() => OnLateUpdate();

    protected override void OnLateUpdate()
    {
        var height = Solid.DepthAt(Die.Rotation) * Die.LocalScale.Y;
        if (height != Owner.LocalPosition.Y)
            Owner.LocalPosition = Vector3.UnitY * height;
    }
}
