namespace MORV.Art;

/// <summary>
/// Paints enemies: household things with a will of their own, made of a few large forms, with eyes that glow in their element. They look to
/// the left, where the heroes stand.
/// </summary>
internal sealed partial class EnemyPainter(SKCanvas canvas, EnemyLook look) : PainterBase(canvas)
{
    private readonly SKColor m_main = Paint(look.Main), m_glow = ThemeColors.Element(look.Element).Lit(0.35f),
        m_dark = new(0x1E, 0x15, 0x1C),
        m_steel = Paint("steel"), m_wood = Paint("leather"), m_brass = Paint("brass"), m_snow = Paint("snow"), m_flame = Paint("lampglow");

    public static void Draw(SKCanvas canvas, EnemyLook look) => new EnemyPainter(canvas, look).Draw();

    private void Draw() => At(0, 0, 0, look.Shape switch
    {
        EnemyShape.Creaseman => DrawCreaseman,
        EnemyShape.CornerCutter => DrawCornerCutter,
        EnemyShape.FilingClerk => DrawFilingClerk,
        EnemyShape.Envelope => DrawEnvelope,
        EnemyShape.Blotter => DrawBlotter,
        EnemyShape.GreyIroner => DrawGreyIroner,
        EnemyShape.MotherCrease => DrawMotherCrease,
        EnemyShape.Lampmoth => DrawLampmoth,
        EnemyShape.Sleevemoth => DrawSleevemoth,
        EnemyShape.Dustwing => DrawDustwing,
        EnemyShape.Cocoon => DrawCocoon,
        EnemyShape.VelvetCourtier => DrawVelvetCourtier,
        EnemyShape.CandleEater => DrawCandleEater,
        EnemyShape.LadyVelveteen => DrawLadyVelveteen,
        EnemyShape.Pinlet => DrawPinlet,
        EnemyShape.Lint => DrawLint,
        EnemyShape.Clip => DrawClip,
        EnemyShape.LooseThread => DrawLooseThread,
        EnemyShape.Marble => DrawMarble,
        EnemyShape.Paperweight => DrawPaperweight,
        EnemyShape.Index => DrawIndex,
        EnemyShape.Blot => DrawBlot,
        EnemyShape.Droplet => DrawDroplet,
        EnemyShape.Runner => DrawRunner,
        EnemyShape.Smudge => DrawSmudge,
        EnemyShape.Quillback => DrawQuillback,
        EnemyShape.FullStop => DrawFullStop,
        EnemyShape.GreatBlot => DrawGreatBlot,
        EnemyShape.Pinch => DrawPinch,
        EnemyShape.Snatch => DrawSnatch,
        EnemyShape.Nip => DrawNip,
        EnemyShape.Clutch => DrawClutch,
        EnemyShape.TinLid => DrawTinLid,
        EnemyShape.OldLockjaw => DrawOldLockjaw,
        EnemyShape.Drip => DrawDrip,
        EnemyShape.Stub => DrawStub,
        EnemyShape.TaperKnight => DrawTaperKnight,
        EnemyShape.WickWitch => DrawWickWitch,
        EnemyShape.Snuffer => DrawSnuffer,
        EnemyShape.LongCandle => DrawLongCandle,
        EnemyShape.Sow => DrawSow,
        _ => throw new InvalidDataException($"shape: {look.Shape} has no drawing")
    }, look.Size);

    private void Eye(float x, float y, float r)
    {
        Shine(x, y, r * 3, m_glow.Alpha(0.7f));
        Dot(x, y, r, r, m_glow);
        Dot(x, y, r * 0.42f, r * 0.5f, m_dark);
    }

    /// <summary>Draws a pair of eyes under frowning brows, centred on (x, y).</summary>
    private void Glare(float x, float y, float apart, float r, float brow = 4.5f)
    {
        foreach (var k in Sides)
        {
            Eye(x + k * apart, y, r);
            if (brow > 0)
                Line($"M{x + k * (apart + r * 1.5f)} {y - r * 2} L{x + k * (apart - r * 1.2f)} {y - r * 1.15f}", m_dark, brow);
        }
    }

    /// <summary>Puts a hero's prop into the enemy's hand.</summary>
    private void Hold(Prop prop, float x, float y, int side = -1, float scale = 1) =>
        At(x, y, 0, () => Props.Draw(Canvas, prop, side, m_brass, look.Element), scale);
}
