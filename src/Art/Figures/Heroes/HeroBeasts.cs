namespace MORV.Art;

/// <summary>Animal heads: hares, lizards, foxes, owls, badgers, crocodiles, moles.</summary>
internal sealed partial class HeroPainter
{
    private void DrawHare()
    {
        foreach (var k in Sides)
        {
            if (look.Hat != Hat.Brim) Ear(k);
            Cut($"M{k * 20} -158 C{k * 44} -160 {k * 56} -146 {k * 58} -138 C{k * 46} -134 {k * 30} -132 {k * 16} -136 Z", m_skin,
                4);
        }
        Cut("M-37 -178 C-37 -210 37 -210 38 -178 C40 -148 24 -126 3 -126 C-20 -126 -38 -148 -37 -178 Z", m_skin, 7);
        Dot(-23, -154, 9, 6, new SKColor(0xD8, 0x5F, 0x48, 80));
        Dot(30, -154, 8, 6, new SKColor(0xD8, 0x5F, 0x48, 80));
        Eye(-15, -172);
        Eye(22, -172);
        Line("M-24 -186 Q-15 -190 -7 -185 M14 -185 Q22 -190 31 -185", m_skin.Shaded(0.5f), 3);
        Cut("M-4 -156 Q4 -161 12 -156 Q9 -149 4 -148 Q-1 -149 -4 -156 Z", new SKColor(0xC9, 0x6A, 0x5E), 2);
        Line("M4 -148 V-142 M-5 -138 Q4 -146 13 -138", Ink.Mix(m_skin, 0.2f), 2.8f);
    }

    private void Ear(int k)
    {
        Canvas.Save();
        Canvas.RotateDegrees(k * 9 + 4, k * 16, -210);
        Cut($"M{k * 16 - 12} -206 C{k * 16 - 22} -250 {k * 16 - 12} -296 {k * 16} -302 "
            + $"C{k * 16 + 13} -296 {k * 16 + 22} -250 {k * 16 + 12} -206 Z",
            m_skin, 5);
        Cut($"M{k * 16 - 4} -216 C{k * 16 - 10} -250 {k * 16 - 5} -280 {k * 16} -286 "
            + $"C{k * 16 + 6} -280 {k * 16 + 10} -250 {k * 16 + 5} -216 Z",
            new SKColor(0xE0, 0x9C, 0x8C), 2);
        Canvas.Restore();
    }

    private void DrawLizard()
    {
        if (look.Folk == Folk.Lizard)
            for (var i = -2; i <= 2; i++) Cut($"M{i * 14 - 8} -202 L{i * 16} {-236 + i * i * 5} L{i * 14 + 8} -202 Z", m_trim, 3);
        Cut("M-38 -178 C-40 -208 -22 -216 2 -216 C28 -216 46 -208 44 -178 "
            + "C60 -166 60 -146 48 -137 C32 -124 -26 -124 -42 -137 C-54 -146 -54 -166 -38 -178 Z",
            m_skin, 7);
        Cut("M-47 -150 C-30 -160 36 -160 53 -150 C54 -138 32 -125 3 -125 C-26 -125 -50 -138 -47 -150 Z",
            m_skin.Mix(Paint("linen"), 0.55f), 4);
        Line("M-46 -152 C-26 -143 34 -143 52 -153", Ink.Mix(m_skin, 0.25f), 3.5f);
        foreach (var x in new[] { -20f, 26f })
        {
            Cut($"M{x} -200 a16 16 0 1 0 0.1 0 Z", m_skin.Lit(0.12f), 4);
            Dot(x, -184, 10, 10.5f, Paint("lampglow"));
            Dot(x + 1, -184, 3, 8, Ink);
        }
        Dot(-4, -164, 2.6f, 2, Ink);
        Dot(11, -164, 2.6f, 2, Ink);
    }

    private void DrawFox()
    {
        foreach (var k in Sides)
        {
            Cut($"M{k * 12} -204 L{k * 44} -250 Q{k * 54} -216 {k * 44} -184 Z", m_skin, 5);
            Cut($"M{k * 22} -206 L{k * 41} -234 Q{k * 46} -212 {k * 40} -194 Z", Ink.Lit(0.1f), 2);
        }
        Cut("M-44 -180 C-42 -212 42 -212 44 -180 L60 -156 L40 -152 C30 -138 16 -126 4 -124 C-10 -126 -26 -138 -38 -152 L-58 -156 Z",
            m_skin, 7);
        Cut("M-57 -157 L-38 -152 C-26 -138 -10 -126 4 -124 C16 -126 30 -138 40 -152 L59 -157 "
            + "C40 -166 26 -164 16 -150 Q4 -158 -8 -150 C-20 -164 -38 -166 -57 -157 Z",
            Paint("snow"), 4);
        Eye(-16, -172);
        Eye(22, -172);
        Cut("M-5 -146 Q4 -152 13 -146 Q10 -136 4 -135 Q-2 -136 -5 -146 Z", Ink, 2);
        Line("M-24 -186 L-10 -181 M30 -186 L17 -181", m_skin.Shaded(0.5f), 3.5f);
    }

    private void DrawOwl()
    {
        Cut("M-46 -236 C-34 -216 -20 -214 0 -214 C20 -214 34 -216 46 -236 "
            + "C54 -200 52 -160 36 -140 Q0 -116 -36 -140 C-52 -160 -54 -200 -46 -236 Z",
            m_skin, 7);
        foreach (var x in new[] { -18f, 20f })
        {
            Cut($"M{x} -196 a23 23 0 1 0 0.1 0 Z", Paint("linen"), 3);
            Dot(x, -173, 12, 12, Paint("lampglow"));
            Dot(x, -173, 7, 7.5f, Ink);
            Dot(x - 3, -177, 2.4f, 2.4f, White);
        }
        Cut("M1 -172 L10 -160 Q4 -142 1 -140 Q-4 -144 -8 -160 Z", Paint("ochre"), 3);
        Line("M-40 -204 Q-16 -206 0 -186 Q16 -206 42 -204", m_skin.Shaded(0.5f), 5);
    }

    private void DrawBadger()
    {
        foreach (var k in Sides) Cut($"M{k * 33} -219 a12 12 0 1 0 0.1 0 Z", Paint("soot"), 3);
        Cut("M-44 -178 C-42 -216 42 -216 44 -178 C44 -150 26 -124 4 -122 C-20 -124 -44 -150 -44 -178 Z", Paint("snow"), 7);
        foreach (var k in Sides)
            Cut($"M{4 + k * 10} -150 C{4 + k * 12} -176 {k * 14} -200 {k * 24} -207 "
                + $"C{k * 42} -200 {k * 46} -176 {k * 38} -158 C{k * 30} -150 {4 + k * 20} -146 {4 + k * 10} -150 Z",
                Paint("soot"), 4);
        foreach (var x in new[] { -17f, 24f }) { Dot(x, -170, 5.6f, 6.6f, Paint("snow")); Eye(x, -170); }
        Cut("M-7 -142 Q4 -150 15 -142 Q12 -130 4 -129 Q-4 -130 -7 -142 Z", Ink, 2);
    }

    /// <summary>A jaw as long as his body is wide, pointing out of the picture.</summary>
    private void DrawCrocodile()
    {
        Cut("M-40 -156 L96 -148 C112 -146 110 -126 94 -126 L-8 -120 C-30 -120 -44 -134 -40 -156 Z", m_skin.Mix(Paint("linen"), 0.5f),
            5);
        for (var i = 0; i < 8; i++) Cut($"M{-10 + i * 14} -150 h12 l-6 {(i % 2 == 0 ? 13 : 9)} Z", Paint("snow"), 1.5f);
        Cut("M-46 -172 C-48 -204 -28 -216 -6 -214 C16 -212 24 -194 46 -186 C68 -180 88 -188 106 -176 "
            + "C120 -164 114 -148 98 -147 L-34 -148 C-44 -154 -46 -162 -46 -172 Z",
            m_skin, 7);
        Ball(94, -178, 9, m_skin.Lit(0.1f), 3);
        Dot(97, -178, 3, 2.5f, Ink);
        foreach (var (x, y, r) in new[] { (-16f, -208f, 16f), (20f, -202f, 14f) })
        {
            Ball(x, y, r, m_skin.Lit(0.12f), 4);
            Dot(x + 2, y, r * 0.62f, r * 0.62f, Paint("lampglow"));
            Dot(x + 3, y, 2.6f, r * 0.52f, Ink);
            Cut($"M{x - r} {y - 2} Q{x} {y - r * 1.5f} {x + r} {y - 2} Z", m_skin.Shaded(0.15f), 2);
        }
        foreach (var (x, y, r) in new[] { (-36f, -178f, 10f), (-26f, -160f, 7f), (58f, -178f, 8f) })
        {
            Ball(x, y, r, Paint("linen"), 3);
            Dot(x, y - 1, r * 0.4f, r * 0.35f, Ink);
        }
    }

    /// <summary>Hardly any eyes, a great pink nose, a moustache with authority.</summary>
    private void DrawMole()
    {
        Cut("M-48 -166 C-52 -214 50 -216 50 -166 C50 -140 28 -122 2 -122 C-24 -122 -48 -140 -48 -166 Z", m_skin, 8);
        Line("M-30 -178 Q-22 -184 -14 -177 M22 -177 Q30 -184 38 -178", Paint("snow"), 4.5f);
        foreach (var k in Sides)
            Cut($"M{4 + k * 4} -146 C{4 + k * 24} -156 {4 + k * 46} -146 {4 + k * 62} -152 "
                + $"C{4 + k * 56} -126 {4 + k * 24} -122 {4 + k * 4} -134 Z",
                Paint("snow"), 4);
        Cut("M4 -178 C22 -178 26 -150 16 -144 Q4 -138 -8 -144 C-18 -150 -14 -178 4 -178 Z", new(0xE3, 0x94, 0x8C), 5);
        Dot(-1, -148, 2.6f, 2, Ink);
        Dot(10, -148, 2.6f, 2, Ink);
    }
}
