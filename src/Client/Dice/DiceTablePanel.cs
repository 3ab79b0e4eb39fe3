namespace MORV.Client;

/// <summary>A part of a screen that shows a table, on which 3D dice are thrown.</summary>
public sealed class DiceTablePanel : RenderPanel
{
    [FromLayout, TemplateIDField] private readonly int m_tableTID;

    /// <summary>The width of the visible part of the table. A board's tile is 1 wide.</summary>
    [FromLayout] private readonly float m_seenWidth = 5;

    private readonly List<DiceVisualization> m_rolls = [];

    /// <summary>Shows dice that wait to be thrown. They turn on their corners.</summary>
    /// <param name="x">The distance to the right of the middle.</param>
    public void Lay(DieCollection dice, float x = 0) =>
        Show(dice, [.. dice.Dice.Select(die => die.Die!.GetNumFaces(die) - 1)], x, float.PositiveInfinity, null);

    /// <summary>Throws dice, replacing those at the same place. Ends when the player has had time to see the result.</summary>
    /// <param name="faces">The index of the face on which each die lands.</param>
    public IEnumerator Roll(DieCollection dice, IReadOnlyList<int> faces, float x = 0)
    {
        var isAtRest = false;
        Show(dice, faces, x, 1, () => isAtRest = true);
        while (!isAtRest)
            yield return Wait.Frame;
    }

    public void Clear()
    {
        m_rolls.ForEach(DiceVisualizationManager.Instance.Remove);
        m_rolls.Clear();
    }

    protected override void CreateOffscreenRenderer()
    {
        var size = GetRenderImageDimensions();
        m_offscreenRenderer = AppearanceVisualOffscreenRenderer.Create(RenderRawImage, m_tableTID, new EmptyTable(size), xRotationOnly: true);
        if (m_offscreenRenderer?.GetCamera() is not { } camera)
            return;
        var distance = camera.Owner.LocalPosition.Length();
        camera.FieldOfView = float.RadiansToDegrees(2 * MathF.Atan(m_seenWidth / 2 / distance * size.Y / size.X));
    }

    protected override void OnDeactivated()
    {
        if (DiceVisualizationManager.HasInstance)
            Clear();
        base.OnDeactivated();
    }

    private void Show(DieCollection dice, IReadOnlyList<int> faces, float x, float speed, Action? onComplete)
    {
        foreach (var lying in m_rolls.FindAll(roll => roll.Owner.Position.X == x))
        {
            m_rolls.Remove(lying);
            DiceVisualizationManager.Instance.Remove(lying);
        }

        if (DiceVisualizationManager.Instance.ShowRoll(DiceVisualizationType.UI, dice.MakeOutcomeSetFromRolls(faces), null, new(x, 0, 0),
            Quaternion.Identity, speed, onComplete) is not { } roll)
            return;
        m_rolls.Add(roll);
        roll.Owner.SetLayerBelow(m_offscreenRenderer?.Owner.Layer ?? 0);
    }

    /// <summary>Creates nothing: the table is part of the rig, and the dice are added and removed separately.</summary>
    private sealed class EmptyTable(IntVector2 size) : IVisualHolder
    {
        private IntVector2 m_size = size;

        public AppearanceVisual? CreateVisual(AppearanceVisualOffscreenRenderer parent, CullMask cullMask, SceneObject anchor) => null;

        public void DestroyVisual()
        {
        }

        public void SetTrigger(string trigger)
        {
        }

        public void SetTrigger(SerializedAnimationTrigger trigger)
        {
        }

        public void SetInteger(string integerName, int value)
        {
        }

        public IntVector2 GetTextureSize() => m_size;

        public void UpdateTextureSize(int width, int height) => m_size = new(width, height);
    }
}
