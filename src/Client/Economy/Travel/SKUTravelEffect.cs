namespace MORV.Client;

/// <summary>The picture of a reward on its way: it jumps out to one side, then hurries to its counter.</summary>
public sealed class SKUTravelEffect : Image
{
    public const string CANVAS = "Travel";

    private readonly float m_seconds;

    /// <summary>How far it may jump before it turns.</summary>
    private readonly float m_scatter;

    private readonly Curve m_scale = new((0, 1));

    public static IEnumerator Fly(int spriteTID, Vector2 start, SceneObject target)
    {
        var canvas = UICanvas.GetUICanvas(CANVAS)!;
        var effect = GameObjectPool.GetFromPool<SKUTravelEffect>(MORVUISettings.Instance.m_skuTravelEffectTID, canvas.Owner)!;
        var (sin, cos) = MathF.SinCos(Looks.Random.NextSingle() * MathF.Tau);
        var turn = start + new Vector2(cos, sin) * effect.m_scatter;
        effect.ApplySprite(spriteTID);
        effect.Owner.IsActive = true;
        try
        {
            for (var t = 0f; t < 1; t += Clock.RealDelta / effect.m_seconds)
            {
                var end = Vector2.Lerp(turn, canvas.PointOf(target), t * t);
                effect.Owner.Box!.AnchoredPosition = Vector2.Lerp(start, end, 1 - MathF.Pow(1 - t, 3));
                effect.Owner.LocalScale = new(effect.m_scale.At(t));
                yield return Wait.Frame;
            }
        }
        finally
        {
            GameObjectPool.ReleaseToPool(effect);
        }
    }
}
