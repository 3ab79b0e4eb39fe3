namespace MORV.Art;

/// <summary>The boss of the guilds.</summary>
internal sealed partial class EnemyPainter
{
    /// <summary>The Sow of Savings: porcelain, as big as a barn, mended with gold more often each time.</summary>
    private void DrawSow()
    {
        Rod("M108 -126 C132 -150 138 -116 122 -116 C112 -118 116 -136 134 -138", m_main.Shaded(0.06f), 9);
        foreach (var x in new[] { -62, 66 }) Cut($"M{x - 20} -44 h40 l-4 38 q-16 8 -32 0 Z", m_main.Shaded(0.22f), 6);
        Cut("M8 -222 C76 -222 122 -180 122 -122 C122 -64 72 -26 4 -26 C-66 -26 -112 -62 -112 -120 C-112 -180 -62 -222 8 -222 Z",
            m_main, 15);
        foreach (var x in new[] { -36, 38 }) Cut($"M{x - 20} -44 h40 l-4 40 q-16 8 -32 0 Z", m_main.Shaded(0.05f), 6);
        foreach (var (x, y, s) in new[] { (62f, -150f, 1f), (88f, -94f, 0.75f), (34f, -72f, 0.8f) })
            At(x, y, 0, () =>
            {
                for (var i = 0; i < 5; i++)
                    At(0, 0, i * 72, () => Cut("M0 -4 C-11 -10 -9 -24 0 -25 C9 -24 11 -10 0 -4 Z", Paint("lake"), 2));
                Ball(0, 0, 6, ThemeColors.Gold, 2);
                Line("M18 14 C30 14 34 24 32 32 M-18 12 C-28 14 -32 20 -32 28", Paint("lake"), 4);
            }, s);
        foreach (var crack in new[] { "M40 -216 L30 -190 L46 -176 L34 -152 M46 -176 L66 -184", "M118 -120 L96 -124 L86 -112",
            "M-10 -30 L-2 -52 L-18 -66 M-2 -52 L14 -58" })
        {
            Line(crack, m_flame.Alpha(0.4f), 11);
            Line(crack, ThemeColors.Gold, 5);
        }
        Cut("M-22 -212 Q8 -222 38 -212 L36 -203 Q8 -212 -20 -203 Z", m_dark, 0);
        Cut("M8 -256 a24 24 0 0 1 24 24 L30 -211 Q8 -217 -14 -211 L-16 -232 a24 24 0 0 1 24 -24 Z", ThemeColors.Gold, 5);
        Line("M8 -244 V-226", ThemeColors.Gold.Shaded(0.35f), 5);
        foreach (var (x, lean) in new[] { (-86f, -28f), (-14f, 16f) })
            At(x, -184, lean, () =>
            {
                Cut("M-24 12 C-28 -18 -10 -38 0 -44 C14 -34 28 -16 24 12 Z", m_main.Shaded(0.05f), 5);
                Cut("M-12 6 C-14 -10 -6 -22 0 -26 C8 -20 14 -8 12 6 Z", Paint("madder").Lit(0.45f), 2);
            });
        Glare(-54, -142, 32, 12, 7);
        Cut("M-94 -100 C-94 -128 -18 -128 -18 -100 C-18 -74 -94 -74 -94 -100 Z", Paint("madder").Lit(0.5f), 7);
        foreach (var x in new[] { -70, -42 }) Dot(x, -100, 7, 10, Paint("madder").Shaded(0.2f));
        Line("M-84 -70 Q-56 -58 -28 -70", m_dark, 5);
        foreach (var (x, y) in new[] { (-108, -10), (-88, -6), (98, -8), (116, -12) }) Ball(x, y, 11, ThemeColors.Gold, 3);
    }
}
