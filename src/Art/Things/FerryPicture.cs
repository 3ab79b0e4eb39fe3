using static MORV.Art.CutPaper;

namespace MORV.Art;

/// <summary>A ferry with a lantern under the moon, on 360 by 480.</summary>
internal static class FerryPicture
{
    public static void Draw(SKCanvas canvas)
    {
        SKColor[] dusk = [new(0x1F, 0x2B, 0x44), new(0x4C, 0x5A, 0x7C), new(0xC0, 0x7A, 0x68), new(0xF0, 0xB4, 0x7A)];
        using (var sky = Linear(new(0, 0), new(0, 330), dusk, [0, 0.45f, 0.82f, 1]))
            canvas.DrawRect(0, 0, 360, 480, sky);
        var random = new Random(4);
        for (var i = 0; i < 40; i++)
        {
            using var star = Fill(Paints.Cream.Alpha(0.2f + random.NextSingle() * 0.6f));
            canvas.DrawCircle(random.NextSingle() * 360, random.NextSingle() * 170, 0.6f + random.NextSingle() * 1.1f, star);
        }
        using (var g = Glow(new(250, 96), 110, new SKColor(0xFF, 0xEC, 0xC8, 150))) canvas.DrawCircle(250, 96, 110, g);
        Layer(canvas, "M250 58 a38 38 0 1 0 0.1 0 Z", new SKColor(0xFB, 0xEC, 0xCB), 3);
        Layer(canvas, "M-20 290 L20 236 L58 262 L104 196 L150 250 L196 214 L246 262 L300 206 L380 280 V500 H-20 Z",
            new SKColor(0x6C, 0x5A, 0x78));
        Layer(canvas, "M-20 312 Q40 268 96 292 T220 286 T380 300 V500 H-20 Z", new SKColor(0x4A, 0x46, 0x66));
        for (var i = 0; i < 9; i++)
        {
            float x = i < 5 ? -6 + i * 23 : 262 + (i - 5) * 28, s = 1 + (i * 7 % 4) * 0.16f, y = 322;
            Layer(canvas, $"M{x} {y} l{13 * s} {-24 * s} h{-5 * s} l{11 * s} {-22 * s} h{-5 * s} l{10 * s} {-24 * s} "
                + $"l{10 * s} {24 * s} h{-5 * s} l{11 * s} {22 * s} h{-5 * s} l{13 * s} {24 * s} Z",
                new SKColor(0x2E, 0x3C, 0x4C), 3);
        }
        Layer(canvas, "M-20 318 H380 V500 H-20 Z", new SKColor(0x3E, 0x66, 0x7C), 4);
        using (var path = Radial(new(150, 372), 140, [new SKColor(0xFF, 0xC9, 0x6A, 170), new SKColor(0xFF, 0xC9, 0x6A, 0)]))
            canvas.DrawRect(0, 322, 360, 160, path);
        for (var i = 0; i < 6; i++)
            Layer(canvas, $"M-30 {344 + i * 25} q30 {-9 - i} 60 0 t60 0 t60 0 t60 0 t60 0 t60 0 t60 0 V500 H-30 Z",
                new SKColor(0x3E, 0x66, 0x7C).Mix(new SKColor(0x1C, 0x30, 0x46), (i + 1) / 7f), 3);
        // the boat, the ferryman and his light
        using (var g = Glow(new(228, 256), 120, new SKColor(0xFF, 0xC8, 0x66, 220))) canvas.DrawCircle(228, 256, 120, g);
        using (var pole = Stroke(new SKColor(0x2A, 0x1A, 0x18), 5))
        {
            canvas.DrawLine(86, 214, 70, 420, pole);
            canvas.DrawLine(236, 376, 240, 226, pole);
            canvas.DrawLine(240, 228, 224, 236, pole);
        }
        Layer(canvas, "M128 250 C102 252 92 290 88 372 H168 C166 300 156 254 128 250 Z", new SKColor(0x4A, 0x2E, 0x38));
        Layer(canvas, "M128 226 C106 226 100 246 104 266 Q128 282 152 266 C156 246 150 226 128 226 Z",
            new SKColor(0x5C, 0x38, 0x40), 3);
        Layer(canvas, "M132 240 C118 240 114 252 117 262 Q131 270 146 262 C149 252 146 240 132 240 Z",
            new SKColor(0x20, 0x14, 0x1C), 1);
        foreach (var x in new[] { 126f, 139f })
        {
            using var eye = Fill(new SKColor(0xFF, 0xD8, 0x7E));
            canvas.DrawCircle(x, 253, 2.6f, eye);
        }
        Layer(canvas, "M112 282 C96 284 84 294 76 308 L88 318 C96 308 108 304 122 306 Z", new SKColor(0x5C, 0x38, 0x40), 3);
        Layer(canvas, "M79 304 a7 7 0 1 0 0.1 0 Z", new SKColor(0xC9, 0xB2, 0x96), 2);
        Layer(canvas, "M40 362 Q170 392 306 352 C300 392 272 416 238 418 H104 C72 416 50 394 40 362 Z",
            new SKColor(0x7C, 0x46, 0x32));
        using (var plank = Stroke(new SKColor(0x52, 0x2C, 0x24), 2.5f))
        {
            using var lines = Shapes.Path("M52 384 Q170 408 296 374 M70 402 Q170 418 276 396");
            canvas.DrawPath(lines, plank);
        }
        Layer(canvas, "M212 236 h26 l5 36 h-36 Z", new SKColor(0xFF, 0xD2, 0x72), 2);
        using (var g = Glow(new(225, 254), 20, SKColors.White)) canvas.DrawCircle(225, 254, 17, g);
        using (var cage = Stroke(new SKColor(0x3A, 0x24, 0x1E), 3))
        {
            using var lines = Shapes.Path("M212 236 l-5 36 h36 l-5 -36 Z M225 236 V272");
            canvas.DrawPath(lines, cage);
        }
    }
}
