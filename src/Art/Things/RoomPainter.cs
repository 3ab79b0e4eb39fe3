namespace MORV.Art;

/// <summary>Paints the large textures of the room: the table top and the wall behind it.</summary>
internal static class RoomPainter
{
    /// <summary>Draws the blurred wall behind the table, 40 pixels per unit: a window at dusk, a shelf, a string of small lights.</summary>
    public static void DrawWall(SKCanvas canvas)
    {
        using (var wall = Down(new SKRect(0, 0, 1040, 300), new SKColor(0x22, 0x1A, 0x24), new SKColor(0x0E, 0x09, 0x0C)))
            canvas.DrawRect(0, 0, 1040, 300, wall);
        using var far = SKImageFilter.CreateBlur(6, 6);
        using var layer = new SKPaint { ImageFilter = far };
        canvas.SaveLayer(layer);
        var pane = new SKRect(232, 14, 420, 196);
        using (var sky = Down(pane, new SKColor(0x1E, 0x32, 0x55), new SKColor(0x86, 0x5E, 0x62))) canvas.DrawRect(pane, sky);
        using (var bar = Stroke(new SKColor(0x17, 0x0E, 0x10), 9))
        {
            canvas.DrawRect(pane, bar);
            canvas.DrawLine(326, 14, 326, 196, bar);
            canvas.DrawLine(232, 100, 420, 100, bar);
        }
        using (var shelf = Fill(new SKColor(0x33, 0x20, 0x18))) canvas.DrawRect(600, 150, 380, 9, shelf);
        var random = new Random(8);
        for (var x = 610f; x < 960;)
        {
            float w = 7 + random.NextSingle() * 10, h = 34 + random.NextSingle() * 30;
            using var spine = Fill(ThemeColors.Paint(new[] { "madder", "lake", "ochre", "pine", "plum",
                "leather" }[random.Next(6)]).Shaded(0.62f));
            canvas.DrawRect(x, 150 - h, w, h, spine);
            x += w + (random.Next(6) == 0 ? 24 : 1.5f);
        }
        canvas.Restore();
        using var soft = SKImageFilter.CreateBlur(1.3f, 1.3f);
        using var lights = new SKPaint { ImageFilter = soft };
        canvas.SaveLayer(lights);
        for (var i = 0; i < 26; i++)
        {
            using var bulb = Fill(new SKColor(0xFF, 0xB8, 0x60, (byte)(70 + i % 3 * 25)));
            canvas.DrawCircle(14 + i * 40, 44 + MathF.Sin(i * 0.75f) * 13 + i % 5 * 2, 4.5f + i % 3 * 0.8f, bulb);
        }
        canvas.Restore();
    }

    /// <summary>Draws the table top: oiled boards with worn edges.</summary>
    public static void DrawPlanks(SKCanvas canvas)
    {
        var random = new Random(3);
        const float width = 2048 / 15f;
        for (var i = 0; i < 15; i++)
        {
            var y = i * width;
            var tone = new SKColor(0x6C, 0x4B, 0x35).Mix(i % 3 == 0 ? new SKColor(0x52, 0x38, 0x2A) : new SKColor(0x80, 0x5B, 0x40),
                random.NextSingle());
            canvas.Save();
            canvas.ClipRect(new SKRect(0, y, 2048, y + width));
            canvas.Clear(tone);
            foreach (var (fx, fy, strength) in new[] { (0.0015f, 0.022f, 0.3f), (0.003f, 0.11f, 0.3f), (0.012f, 0.55f, 0.3f) })
            {
                using var grain = new SKPaint
                {
                    Shader = SKShader.CreatePerlinNoiseFractalNoise(fx, fy, 4, i * 13 + 5),
                    BlendMode = SKBlendMode.SoftLight,
                    ColorFilter = SKColorFilter.CreateColorMatrix([2.2f, 0, 0, 0, -0.6f, 2.2f, 0, 0, 0, -0.6f, 2.2f, 0, 0, 0, -0.6f,
                        0, 0, 0, 0, strength])
                };
                canvas.DrawRect(0, y, 2048, width, grain);
            }
            using (var seam = Fill(new SKColor(0x1A, 0x0E, 0x08, 220))) canvas.DrawRect(0, y, 2048, 3, seam);
            using (var worn = Fill(new SKColor(0xFF, 0xD8, 0xA0, 36))) canvas.DrawRect(0, y + 3, 2048, 3, worn);
            using (var joint = Fill(new SKColor(0x1A, 0x0E, 0x08, 200))) canvas.DrawRect(random.Next(2048), y, 3, width, joint);
            canvas.Restore();
        }
    }
}
