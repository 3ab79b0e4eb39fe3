using System.Text;
using Engine;
using SkiaSharp;
using Topten.RichTextKit;
using TextLine = Engine.TextLine;

namespace Desktop.Text;

/// <summary>A text with all its letters in place. It draws itself with the colours of the moment and leaves no garbage.</summary>
internal sealed class DrawableText : TypesetText
{
    private readonly record struct Part(SKTextBlob Letters, Color? Color);

    /// <summary>What the text kit makes of a line's end.</summary>
    private const int LineEnd = 0x2029;

    private readonly TextBlock m_block;
    private readonly MarkedText m_text;
    private Part[]? m_parts;

    public DrawableText(TextBlock block, in TypesetRequest order)
    {
        (m_block, m_text) = (block, order.Text);
        Size = new(block.MeasuredWidth, block.MeasuredHeight);
        ColumnWidth = order.Width > 0 ? order.Width : Size.X;
        IsCut = block.MeasuredLength < block.Length || block.Lines.Skip(1).Any(line => IsInWord(line.Start));
    }

    /// <summary>Draws all of it, the upper left corner of the column at the origin.</summary>
    public void Draw(SKCanvas canvas, SKPaint paint, Color color)
    {
        // The dots of a text that was cut are only among the runs of their line.
        m_parts ??= [.. m_block.Lines.SelectMany(line => line.Runs).Where(IsShown)
            .SelectMany(run => Letters(run, _ => true) is { } letters ? (Part[])[new(letters, ColorOf(run))] : [])];
        foreach (var part in m_parts)
        {
            paint.Color = (part.Color is { } own ? own with { A = own.A * color.A } : color).ToSkia();
            canvas.DrawText(part.Letters, 0, 0, paint);
        }
    }

    /// <summary>Draws some of the characters alone: letters that are still to come, or that move by themselves.</summary>
    public void Draw(SKCanvas canvas, SKPaint paint, Color color, int first, int count, bool withOwnColors = true)
    {
        foreach (var run in m_block.FontRuns)
        {
            if (!IsShown(run) || run.End <= first || run.Start >= first + count) continue;
            using var letters = Letters(run, character => character >= first && character < first + count);
            if (letters == null) continue;
            paint.Color = (withOwnColors && ColorOf(run) is { } own ? own with { A = own.A * color.A } : color).ToSkia();
            canvas.DrawText(letters, 0, 0, paint);
        }
    }

    public override void List(List<TextLine> lines, List<TextCharacter> characters)
    {
        foreach (var line in m_block.Lines)
        {
            var baseline = -line.YCoord - line.BaseLine;
            lines.Add(new(line.Start, baseline, line.Height));
            foreach (var run in line.Runs)
            {
                if (!IsShown(run)) continue;
                for (var i = run.Start; i < run.End; i++)
                {
                    var letter = run.CodePoints[i - run.Start];
                    float from = run.GetXCoordOfCodePointIndex(i), to = letter < ' ' || letter == LineEnd ? from : EndOf(run, i);
                    var isBlank = letter < ' ' || Rune.IsValid(letter) && Rune.IsWhiteSpace((Rune)letter);
                    // In texts that run to the left, a letter ends left of where it begins.
                    var area = new Rect(MathF.Min(from, to), -line.YCoord - line.Height, MathF.Abs(to - from), line.Height);
                    characters.Add(new(characters.Count, !isBlank, area, baseline));
                }
            }
        }
        // What had no room stands, empty, behind the last letter.
        var last = characters.Count > 0 ? characters[^1] : default;
        var end = last.Area with { X = last.Area.X + last.Area.Width, Width = 0 };
        while (characters.Count < m_block.Length) characters.Add(new(characters.Count, false, end, last.Baseline));
    }

    /// <summary>Letters that the font joins, as in "fi", are drawn with the first of them: it has their whole width.</summary>
    private static float EndOf(FontRun run, int index)
    {
        if (!run.Clusters.AsSpan().Contains(index)) return run.GetXCoordOfCodePointIndex(index);
        do index++;
        while (index < run.End && !run.Clusters.AsSpan().Contains(index));
        return run.GetXCoordOfCodePointIndex(index);
    }

    /// <summary>A line begins here because its word is wider than the column. Chinese and the like may be broken anywhere.</summary>
    private bool IsInWord(int place)
    {
        return IsPart(place - 1) && (IsPart(place) || m_block.CodePoints[place] is '.' or ',' or ';' or ':' or '!' or '?');
        bool IsPart(int at) => m_block.CodePoints[at] is var letter && letter < 0x2E80 && Rune.IsValid(letter) && Rune.IsLetterOrDigit((Rune)letter);
    }

    private static bool IsShown(FontRun run) => run.RunKind != FontRunKind.TrailingWhitespace || run.Glyphs.Length > 0;

    private Color? ColorOf(FontRun run)
    {
        if (m_text.Runs.Count == 1) return m_text.Runs[0].Color;
        var at = m_block.CodePointToCharacterIndex(run.Start);
        foreach (var part in m_text.Runs)
            if (at < part.First + part.Length) return part.Color;
        return null;
    }

    /// <summary>No font has a letter for the end of a line. Null: nothing else is there, or wanted.</summary>
    private static SKTextBlob? Letters(FontRun run, Predicate<int> which)
    {
        using var font = new SKFont(run.Typeface, run.Style.FontSize) { Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None, Subpixel = true };
        var shown = Enumerable.Range(0, run.Glyphs.Length)
            .Where(i => which(run.Clusters[i]) && run.CodePoints[run.Clusters[i] - run.Start] is not (LineEnd or '\n')).ToArray();
        if (shown is []) return null;
        using var builder = new SKTextBlobBuilder();
        builder.AddPositionedRun(shown.Select(i => run.Glyphs[i]).ToArray(), font, shown.Select(i => run.GlyphPositions[i]).ToArray());
        return builder.Build();
    }
}
