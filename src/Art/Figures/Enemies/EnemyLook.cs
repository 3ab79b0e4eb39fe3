namespace MORV.Art;

/// <summary>All enemy drawings, one line for each family.</summary>
internal enum EnemyShape
{
    Creaseman, CornerCutter, FilingClerk, Envelope, Blotter, GreyIroner, MotherCrease,
    Lampmoth, Sleevemoth, Dustwing, Cocoon, VelvetCourtier, CandleEater, LadyVelveteen,
    Pinlet, Lint, Clip, LooseThread, Marble, Paperweight, Index,
    Blot, Droplet, Runner, Smudge, Quillback, FullStop, GreatBlot,
    Pinch, Snatch, Nip, Clutch, TinLid, OldLockjaw,
    Drip, Stub, TaperKnight, WickWitch, Snuffer, LongCandle,
    Sow
}

/// <summary>Describes an enemy, as written in <c>content/art/enemies</c>: its drawing, the element that glows in its eyes, its main colour.</summary>
internal sealed record EnemyLook : IFigure
{
    public required EnemyShape Shape { get; init; }
    public required string Element { get; init; }
    public required string Main { get; init; }
    public required Face Face { get; init; }
    public bool Boss { get; init; }
    public float Size { get; init; } = 1;

    public bool IsFoe => true;
    public float Height => Boss ? 1.3f : 1;
    public float? WholeHeight => 280;

    public void Draw(SKCanvas canvas) => EnemyPainter.Draw(canvas, this);
}
