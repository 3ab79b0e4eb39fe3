namespace MORV.Art;

/// <summary>Draws a hero from its parts. Units: the feet stand on (0, 0), the head ends near y = -212, hats near -262.</summary>
internal sealed partial class HeroPainter(SKCanvas canvas, HeroLook look) : PainterBase(canvas)
{
    private readonly SKColor m_skin = Paint(look.Skin), m_hands = Paint(look.Hands ?? look.Skin), m_hair = Paint(look.HairColor),
        m_main = Paint(look.Main),
        m_second = Paint(look.Second), m_trim = Paint(look.Trim), m_wood = Paint("leather"), m_steel = Paint("steel");

    private readonly float m_shoulder = look.Build switch
    {
        Build.Thin => 29,
        Build.Slim => 36,
        Build.Stout => 46,
        Build.Wedge => 64,
        _ => 50,
    };

    private readonly float m_hem = (look.Outfit, look.Build) switch
    {
        (Outfit.Gown, _) => 88,
        (Outfit.Shawl, _) => 74,
        (_, Build.Thin) => 34,
        (_, Build.Slim) => 44,
        (_, Build.Stout) => 58,
        (_, Build.Wedge) => 40,
        _ => 50,
    };

    public static void Draw(SKCanvas canvas, HeroLook look) => new HeroPainter(canvas, look).Draw();

    private void Draw() => At(0, 0, 0, look.Body switch
    {
        Body.Spines => DrawSpines,
        Body.Kettle => DrawKettle,
        Body.Disc => DrawDisc,
        Body.Pots => DrawPots,
        Body.Stilts => DrawStilts,
        Body.Two => DrawTwo,
        Body.Curtain => DrawCurtain,
        Body.Heron => DrawHeron,
        Body.Cup => DrawCup,
        Body.Wall => DrawWall,
        Body.Amphora => DrawAmphora,
        Body.Satchel => DrawSatchel,
        Body.Turtle => DrawTurtle,
        Body.Bell => DrawBell,
        Body.Glove => DrawGlove,
        Body.Pawn => DrawPawn,
        Body.Scarecrow => DrawScarecrow,
        Body.Die => DrawDie,
        Body.Cork => DrawCork,
        _ => DrawPerson,
    }, look.Size);

    private void DrawPerson()
    {
        DrawBack();
        DrawBackHair();
        DrawLegs();
        DrawBody();
        if (look.Left != Prop.Fan) DrawArm(look.Left, 1);
        DrawArm(look.Right, -1);
        DrawCollar();
        Canvas.Save();
        Canvas.RotateDegrees(look.Build is Build.Slim or Build.Thin ? 2.5f : -1.5f, 0, -130);
        DrawHatBack();
        DrawHead();
        Canvas.Restore();
        DrawFront();
    }

    private void DrawLegs()
    {
        var trousers = look.Outfit == Outfit.Plate ? m_steel.Shaded(0.15f) : m_second.Shaded(0.3f);
        if (!LongSkirt)
            foreach (var k in Sides) Cut($"M{k * 6} -60 L{k * 34} -60 L{k * 31} -14 L{k * 9} -14 Z", trousers, 4);
        foreach (var k in Sides)
            Cut($"M{k * 6} -26 L{k * 32} -26 L{k * 33} -12 Q{k * 46} -9 {k * 44} 0 L{k * 6} 0 Z", m_wood.Shaded(0.2f), 4);
    }

    private bool LongSkirt => look.Outfit is Outfit.Robe or Outfit.Coat or Outfit.Gown or Outfit.Medals or Outfit.Shawl;

    private void DrawBody()
    {
        float s = m_shoulder, h = m_hem, low = LongSkirt ? -10 : -44;
        var body = $"M{-s * 0.5f} -138 C{-s} -134 {-s - 3} -118 {-s + 1} -96 C{-s + 2} -80 {-h} -46 {-h - 2} {low} "
            + $"Q0 {low + 12} {h + 2} {low} C{h} -46 {s - 2} -80 {s - 1} -96 C{s + 3} -118 {s} -134 {s * 0.5f} -138 Z";
        Cut(body, m_main, 9);
        Inside(body, () => DrawOutfit(s, h, low));
        if (look.Outfit is Outfit.Belly or Outfit.Shawl) return;
        Cut("M-9 -82 h18 v15 h-18 Z", m_trim, 3);
        Line("M0 -79 v9", m_wood.Shaded(0.3f), 2.5f);
        if (look.Outfit == Outfit.Plate)
            foreach (var k in Sides)
                Cut($"M{k * (s - 16)} -138 C{k * (s + 4)} -144 {k * (s + 18)} -130 {k * (s + 16)} -108 "
                    + $"Q{k * (s + 2)} -102 {k * (s - 10)} -112 Z",
                    Armour, 5);
    }

    /// <summary>The armour's colour: steel, but the hero's own colour if the helmet is a tower.</summary>
    private SKColor Armour => look.Hat == Hat.Tower ? m_main.Lit(0.2f) : m_steel;

    /// <summary>Draws the clothes, fitted to the body. The belt is at y = -78.</summary>
    private void DrawOutfit(float s, float h, float low)
    {
        switch (look.Outfit)
        {
            case Outfit.Robe:
                Cut("M-13 -140 L13 -140 L17 10 L-17 10 Z", m_second, 4);
                Hem(low);
                for (var i = 0; i < 3; i++) Cut($"M0 {-58 + i * 15} l5 6 l-5 6 l-5 -6 Z", m_trim, 1.5f);
                break;
            case Outfit.Coat:
                Cut("M-22 -140 L22 -140 L10 -76 L20 10 L-20 10 L-10 -76 Z", m_second, 4);
                Line("M-22 -140 L-10 -76 L-20 10 M22 -140 L10 -76 L20 10", m_trim, 3.5f);
                for (var i = 0; i < 3; i++) Dot(0, -112 + i * 14, 2.6f, 2.6f, m_trim.Shaded(0.2f));
                Line($"M{-h + 8} -44 l16 3 M{h - 8} -44 l-16 3", m_main.Shaded(0.45f), 3);
                break;
            case Outfit.Tunic:
                Cut("M-18 -142 L18 -142 L0 -112 Z", m_second, 3);
                Line("M-8 -126 L6 -118 M8 -126 L-6 -118", m_wood, 2);
                Hem(low);
                break;
            case Outfit.Plate:
                Cut($"M{-s - 4} -142 L{s + 4} -142 L{s - 2} -90 Q0 -66 {-s + 2} -90 Z", Armour, 8);
                Line("M0 -136 L0 -78", Armour.Shaded(0.35f), 2.5f);
                Cut("M0 -118 l9 11 l-9 15 l-9 -15 Z", m_trim, 2.5f);
                Line($"M{-h} -58 Q0 -44 {h} -58", m_trim, 3);
                break;
            case Outfit.Gown:
                Cut("M-14 -76 L14 -76 L40 10 L-40 10 Z", m_second, 4);
                Cut("M-20 -142 L20 -142 L0 -96 Z", m_second, 3);
                Line("M-24 -70 L-64 -16 M24 -70 L64 -16", m_main.Shaded(0.28f), 3);
                Hem(low);
                break;
            case Outfit.Apron:
                Line($"M-22 -140 L-24 -110 M22 -140 L24 -110", m_second.Shaded(0.2f), 6);
                Cut("M-26 -120 Q0 -112 26 -120 L30 -84 C60 -72 58 -30 0 -26 C-58 -30 -60 -72 -30 -84 Z", m_second, 5);
                Line("M-18 -56 Q0 -44 18 -56", m_second.Shaded(0.35f), 3);
                break;
            case Outfit.Medals:
                Cut("M-34 -146 L-10 -146 L58 -76 L40 -62 Z", m_second, 4);
                Line("M0 -136 V0", m_trim, 3);
                foreach (var k in Sides)
                    for (var i = 0; i < 5; i++)
                    {
                        float x = k * (22 + i * 3.5f), y = -124 + i * 24 + (k < 0 ? 0 : 6);
                        Cut($"M{x - 7} {y} h14 v9 l-7 5 l-7 -5 Z", Paint(i % 2 == 0 ? "madder" : "lake"), 2);
                        Ball(x, y + 16, 7.5f, i % 3 == 1 ? m_steel.Lit(0.2f) : m_trim, 2.5f);
                    }
                break;
            case Outfit.Shawl:
                Cut("M-80 -146 H80 L84 -66 L0 -28 L-84 -66 Z", m_second, 6);
                Line("M-84 -78 L0 -42 L84 -78", m_trim, 4);
                for (var i = -4; i <= 4; i++) Line($"M{i * 14} {-34 - MathF.Abs(i) * 6.5f} v13", m_second.Lit(0.1f), 3);
                break;
            case Outfit.Jersey:
                for (var i = 0; i < 6; i++) Line($"M-80 {-128 + i * 17} Q0 {-116 + i * 17} 80 {-128 + i * 17}", m_second, 7);
                break;
            case Outfit.Belly:
                Dot(0, -76, 44, 42, m_skin.Shaded(0.12f));
                Ball(0, -78, 41, m_skin.Lit(0.1f), 8);
                Line("M-24 -104 Q0 -114 24 -104 M-30 -92 Q0 -102 30 -92", m_trim, 3.5f);
                Dot(2, -68, 4, 5, m_skin.Shaded(0.45f));
                return;
        }
        if (look.Outfit == Outfit.Shawl) return;
        Cut($"M{-s - 6} -84 Q0 -70 {s + 6} -84 L{s + 8} -71 Q0 -57 {-s - 8} -71 Z", m_wood, 3);
    }

    private void Hem(float low)
    {
        Cut($"M-100 {low - 14} Q0 {low} 100 {low - 14} L100 {low + 20} L-100 {low + 20} Z", m_trim, 3);
        Line($"M-100 {low - 20} Q0 {low - 6} 100 {low - 20}", m_trim, 2);
    }

    private void DrawCollar()
    {
        if (look.Back is Back.Jar or Back.Basket)
            Line($"M{-m_shoulder + 12} -136 L{-m_shoulder + 10} -88 M{m_shoulder - 12} -136 L{m_shoulder - 10} -88",
                m_wood.Lit(0.1f), 7);
        if (look.Back == Back.Cape)
        {
            Cut("M-38 -140 Q-44 -122 -26 -112 Q0 -98 26 -112 Q44 -122 38 -140 Q0 -118 -38 -140 Z", m_second, 5);
            Ball(0, -107, 7, m_trim, 2);
        }
        else if (look.Back == Back.Scarf)
        {
            Cut("M20 -124 C44 -128 74 -112 96 -126 L92 -104 C72 -92 44 -100 18 -106 Z", m_second.Shaded(0.08f), 4);
            Cut("M-36 -142 Q-42 -122 -24 -113 Q0 -102 24 -113 Q42 -122 36 -142 Q0 -124 -36 -142 Z", m_second, 5);
        }
        else if (look.Outfit is Outfit.Coat or Outfit.Robe or Outfit.Medals)
            Cut("M-30 -142 Q-34 -126 -18 -120 L0 -114 L18 -120 Q34 -126 30 -142 Q0 -126 -30 -142 Z", m_main.Lit(0.12f), 4);
    }

    /// <summary>Draws an arm. A hand with a prop is held away from the body, so that the prop can be recognised in the outline.</summary>
    private void DrawArm(Prop prop, int side)
    {
        var up = prop == Prop.None && look.HandsUp;
        float sx = side * (m_shoulder - 8), hx = side * (m_shoulder + (up ? 34 : prop == Prop.None ? 4 : 18)),
            hy = up ? -128 : prop == Prop.None ? -64 : -78;
        DrawProp(prop, side, hx, hy);
        if (up)
        {
            Cut($"M{sx - side * 8} -134 C{sx + side * 18} -134 {hx - side * 16} -106 {hx - side * 11} -130 "
                + $"L{hx + side * 13} -124 C{hx + side * 12} -88 {sx + side * 22} -90 {sx} -100 Z",
                m_main.Lit(0.05f), 5);
            Ball(hx + side, -134, 13, m_hands, 3.5f);
            return;
        }
        Cut($"M{sx - side * 12} -132 C{sx + side * 14} -136 {hx + side * 12} -112 {hx + side * 13} {hy - 10} "
            + $"L{hx - side * 13} {hy - 6} C{hx - side * 16} {hy - 22} {sx - side * 10} -106 {sx - side * 12} -132 Z",
            m_main.Lit(0.05f), 5);
        Cut($"M{hx - 14} {hy - 14} L{hx + 14} {hy - 14} L{hx + 13} {hy - 5} L{hx - 13} {hy - 5} Z", m_trim, 2);
        Cut($"M{hx - 10} {hy - 4} q0 -3 4 -3 h12 q5 0 5 6 v6 q0 9 -10 9 q-11 0 -11 -9 Z", m_hands, 3.5f);
    }

    private void DrawProp(Prop prop, int side, float x, float y) =>
        At(x, y, 0, () => Props.Draw(Canvas, prop, side, m_trim, look.Element));
}
