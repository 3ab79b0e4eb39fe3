namespace MORV.Client;

/// <summary>A number or a word that pops up, rises and goes. It stays over its point of the world while the camera moves.</summary>
public sealed class FloatTextUI : Component
{
    private const float FADES_FROM = 0.7f;

    private readonly Label m_textField = null!;
    private readonly Image m_icon = null!;
    private readonly LocalizationText? m_text;
    private readonly Color m_color;
    private readonly float m_size;
    private readonly float m_seconds;
    private readonly float m_rise;

    /// <summary>How far it may drift to either side.</summary>
    private readonly float m_drift;

    private readonly Curve m_textScale = new((0, 1));

    public static void OpenUI(FloatTextInfo info, SceneObject anchor)
    {
        var canvas = UICanvas.GetUICanvas(anchor.Box is null ? "World" : "Travel")!;
        if (GameObjectPool.GetFromPool<FloatTextUI>(info.FloatTextUITID, canvas.Owner) is not { } text)
            return;

        text.Owner.IsActive = true;
        text.Init(info);
        text.StartRoutine(text.Float(canvas, anchor));
    }

    private void Init(FloatTextInfo info)
    {
        m_textField.SetText(m_text, info.Block);
        (m_textField.Color, m_textField.FontSize) = (m_color, m_size);
        m_icon.Owner.IsActive = info.IconTID != 0;
        m_icon.ApplySprite(info.IconTID);
    }

    private IEnumerator Float(UICanvas canvas, SceneObject anchor)
    {
        var (box, isInWorld, world, start) = (Owner.Box!, anchor.Box is null, anchor.Position, canvas.PointOf(anchor));
        var way = new Vector2((Looks.Random.NextSingle() * 2 - 1) * m_drift, m_rise);
        for (var t = 0f; t < 1; t += Clock.RealDelta * FloatTextManager.Instance.Speed / m_seconds)
        {
            box.AnchoredPosition = (isInWorld ? canvas.WorldToCanvas(world) : start) + way * (1 - (1 - t) * (1 - t));
            box.Alpha = Math.Min(1, (1 - t) / (1 - FADES_FROM));
            Owner.LocalScale = new(m_textScale.At(t));
            yield return Wait.Frame;
        }
        GameObjectPool.ReleaseToPool(this);
    }
}
