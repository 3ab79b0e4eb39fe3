using System.Text;

namespace Engine;

/// <summary>
/// Lays out texts without fonts, by estimate: a letter is half as wide as its size (Chinese, Japanese and Korean letters are as wide as
/// their size), a line is 1.2 sizes high, and lines are broken at spaces.
/// </summary>
internal sealed class EstimatingTypesetter : ITypesetter
{
    public TypesetText Set(in TypesetRequest request) => new EstimatedText(request);
}

internal sealed class EstimatedText : TypesetText
{
    private readonly List<Letter> m_letters;
    private readonly List<Line> m_lines = [];
    private readonly float m_emptyHeight;
    private readonly float m_align;

    public EstimatedText(in TypesetRequest request)
    {
        m_letters = Letters(request);
        m_emptyHeight = request.FontSize * 1.2f;
        Break(request.Width > 0 ? request.Width : float.MaxValue);
        if (request.MaxLines > 0 && m_lines.Count > request.MaxLines)
        {
            m_lines.RemoveRange(request.MaxLines, m_lines.Count - request.MaxLines);
            IsCut = true;
        }
        Size = new(m_lines.Max(line => line.Width), m_lines.Sum(line => line.Height));
        ColumnWidth = request.Width > 0 ? request.Width : Size.X;
        m_align = request.Align;
    }

    public override void List(List<TextLine> lines, List<TextCharacter> characters)
    {
        var top = 0f;
        var end = 0;
        foreach (var line in m_lines)
        {
            float x = (ColumnWidth - line.Width) * m_align, bottom = top - line.Height, baseline = top - line.Height * 0.8f;
            lines.Add(new(line.First, baseline, line.Height));
            for (end = line.First; end < line.End; end++)
            {
                var letter = m_letters[end];
                characters.Add(new(0, !letter.IsBlank, new(x, bottom, letter.Width, line.Height), baseline));
                x += letter.Width;
            }
            top = bottom;
        }
        for (; end < m_letters.Count; end++) characters.Add(new(0, false, default, 0));
    }

    private static List<Letter> Letters(in TypesetRequest request)
    {
        var letters = new List<Letter>(request.Text.Plain.Length);
        foreach (var run in request.Text.Runs)
        {
            var size = run.SizeIn(request.FontSize);
            foreach (var rune in request.Text.Plain.AsSpan(run.First, run.Length).EnumerateRunes())
            {
                var isWide = IsWide(rune.Value);
                letters.Add(new(rune.Value == '\n' ? 0 : isWide ? size : size / 2, size * 1.2f, Rune.IsWhiteSpace(rune), isWide, rune.Value == '\n'));
            }
        }
        return letters;
    }

    private static bool IsWide(int letter) => letter is >= 0x1100 and < 0x1200 or >= 0x2E80 and < 0xD7B0 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFF61 or >= 0x20000;

    private void Break(float room)
    {
        int first = 0, mayBreak = 0;
        var width = 0f;
        for (var i = 0; i < m_letters.Count; i++)
        {
            var letter = m_letters[i];
            if (letter.IsWide) mayBreak = i;
            if (width + letter.Width > room + 0.01f && !letter.IsBlank && mayBreak > first)
            {
                End(mayBreak);
                for (var k = first; k < i; k++) width += m_letters[k].Width;
            }
            width += letter.Width;
            if (letter.IsBlank || letter.IsWide) mayBreak = i + 1;
            if (letter.EndsLine) End(i + 1);
        }
        // After a final line break there is one more line, even though it is empty.
        if (first < m_letters.Count || first == 0 || m_letters[^1].EndsLine) End(m_letters.Count);

        void End(int end)
        {
            m_lines.Add(Measure(first, end));
            first = end;
            width = 0;
        }
    }

    /// <summary>Measures a line. Spaces at its end don't count.</summary>
    private Line Measure(int first, int end)
    {
        float width = 0, shown = 0, height = 0;
        for (var i = first; i < end; i++)
        {
            width += m_letters[i].Width;
            height = MathF.Max(height, m_letters[i].Height);
            if (!m_letters[i].IsBlank) shown = width;
        }
        return new(first, end, shown, first < end ? height : m_emptyHeight);
    }

    private readonly record struct Letter(float Width, float Height, bool IsBlank, bool IsWide, bool EndsLine);

    private readonly record struct Line(int First, int End, float Width, float Height);
}
