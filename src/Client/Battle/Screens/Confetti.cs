namespace MORV.Client;

/// <summary>Scraps of coloured paper that fall through its box once.</summary>
public sealed class Confetti : Component
{
    private static readonly string[] sm_pots = ["madder", "straw", "lake", "mist", "snow", "flame"];

    [FromLayout] private readonly int m_count = 60;

    protected override void OnCreated()
    {
        for (var i = 0; i < m_count; i++)
        {
            var scrap = new SceneObject("Scrap", Owner, withBox: true).Add<Image>();
            scrap.Color = SceneMaterials.Paint(sm_pots[i % sm_pots.Length]);
            scrap.CatchesPointer = false;
            scrap.Owner.Box!.SizeDelta = new Vector2(2, 1.1f) * Between(5, 10);
        }
    }

    protected override void OnActivated()
    {
        foreach (var scrap in Owner.Children)
            StartRoutine(Sail(scrap));
    }

    private static float Between(float least, float most) => float.Lerp(least, most, VisualRandom.Shared.NextSingle());

    private static IEnumerator Sail(SceneObject scrap)
    {
        var across = Between(0, 1);
        var above = Between(0.03f, 0.9f);
        var turn = Between(0, MathF.Tau);
        var box = scrap.Box!;
        return Smooth.Over(Between(4.5f, 7), t =>
        {
            var swing = turn + t * 16;
            box.AnchorMin = box.AnchorMax = new(across + 0.025f * MathF.Sin(swing), float.Lerp(1 + above, -0.05f, t));
            scrap.LocalAngles = new(0, 0, float.RadiansToDegrees(turn) + 50 * MathF.Cos(swing));
            scrap.LocalScale = new(1, 0.65f + 0.35f * MathF.Sin(swing * 1.7f), 1);
        });
    }
}
