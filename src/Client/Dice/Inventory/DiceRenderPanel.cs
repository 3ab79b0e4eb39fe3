namespace MORV.Client;

/// <summary>A die on a table of its own. Dragging turns it; it is drawn anew only then.</summary>
public sealed class DiceRenderPanel : RawImage, IDrag
{
    private const float DEGREES_PER_PIXEL = 0.4f;

    private readonly int m_setTID;
    private readonly Vector3 m_restingAngles;

    private SceneObject? m_set;

    private DieAppearanceVisual Die => m_set!.GetBelow<DieAppearanceVisual>(inactiveToo: true)!;

    public void Initialize(ItemSaveData die)
    {
        m_set?.Destroy();
        m_set = AssetFactory.Instance.InstantiateAsset(m_setTID)!;
        var instance = ItemInstance.Create(die.Template, MORVConsts.INVALID_INDEX, 0, die, null, GameManager.Session);
        Die.Init(instance.GetRollOutcomeForFaceIndex(0)!, null, DiceVisualizationType.UI, 1);
        Die.Owner.LocalAngles = m_restingAngles;
        Draw();
    }

    public void OnBeginDrag(PointerEvent e) => AudioManager.PlaySound("dice-shake");

    public void OnDrag(PointerEvent e)
    {
        var turn = e.Delta * float.DegreesToRadians(DEGREES_PER_PIXEL);
        Die.Owner.Rotation = Quaternion.Normalize(Quaternion.CreateFromYawPitchRoll(-turn.X, turn.Y, 0) * Die.Owner.Rotation);
        Draw();
    }

    public void OnEndDrag(PointerEvent e) { }

    protected override void OnDeactivated()
    {
        m_set?.Destroy();
        (Texture as RenderTarget)?.GiveBack();
        (m_set, Texture) = (null, null);
    }

    private void Draw()
    {
        // However it is turned, its lowest corner stays on the table.
        var die = Die.Owner;
        float height = Math.Abs(die.Right.Y) + Math.Abs(die.Up.Y) + Math.Abs(die.Forward.Y);
        die.LocalPosition = Vector3.UnitY * height * die.LocalScale.Y / 2;
        StillLife.Draw(m_set!, this);
    }
}
