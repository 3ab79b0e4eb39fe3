using System.Globalization;

namespace Engine;

// Moving the caret and selecting text. Typed and pasted text replaces the selection.
public partial class TextField : IDrag
{
    /// <summary>How many seconds can lie between two presses that select a word.</summary>
    private const double DoublePress = 0.5;

    /// <summary>Where the selection starts; it ends at the caret.</summary>
    private int m_markedFrom;

    private double m_pressedAt;

    /// <summary>The rectangles of the selected text in the caption's space, one for each line.</summary>
    internal IEnumerable<Rect> MarkedAreas
    {
        get
        {
            if (!IsMarked) return [];
            var letters = Caption.Layout.Characters;
            return Caption.Layout.AreasOf(Before(Marked.From), Before(Marked.To) - 1);

            int Before(int place) => letters.Count(letter => letter.Source < place);
        }
    }

    private (int From, int To) Marked => (Math.Min(m_markedFrom, m_caret), Math.Max(m_markedFrom, m_caret));

    private bool IsMarked => m_markedFrom != m_caret;

    private string WithoutMarked => m_text.Remove(Marked.From, Marked.To - Marked.From);

    public void OnBeginDrag(PointerEvent e) { }

    public void OnDrag(PointerEvent e)
    {
        if (Ui.Focus == Owner) GoTo(PlaceAt(e.Position), marks: true);
    }

    public void OnEndDrag(PointerEvent e) { }

    private void TakePress(int place)
    {
        var isSecond = place == m_caret && Clock.RealNow - m_pressedAt < DoublePress;
        m_pressedAt = Clock.RealNow;
        if (isSecond) Mark(Pass(place, -1, isWord: true), Pass(place, 1, isWord: true));
        else GoTo(place, marks: Input.IsDown(Key.Shift));
    }

    private void Mark(int from, int to)
    {
        Caret = to;
        m_markedFrom = from;
    }

    private void GoTo(int place, bool marks) => Mark(marks ? m_markedFrom : place, place);

    /// <returns>Null if this key doesn't move the caret.</returns>
    private int? PlaceAfter(InputEvent e) => e.Key switch
    {
        Key.Left when IsMarked && !e.IsWithShift => Marked.From,
        Key.Right when IsMarked && !e.IsWithShift => Marked.To,
        Key.Left => Step(m_caret, -1, e.IsWithControl),
        Key.Right => Step(m_caret, 1, e.IsWithControl),
        Key.Home => e.IsWithControl ? 0 : PlaceNear(CaretMiddle with { X = float.MinValue }),
        Key.End => e.IsWithControl ? m_text.Length : PlaceNear(CaretMiddle with { X = float.MaxValue }),
        Key.Up when Wraps => PlaceNear(CaretMiddle + new Vector2(0, LineHeight)),
        Key.Down when Wraps => PlaceNear(CaretMiddle - new Vector2(0, LineHeight)),
        _ => null,
    };

    /// <summary>Returns the next position, or the end of the next word. Several chars that are shown as one letter or emoji are one step.</summary>
    private int Step(int from, int by, bool isWord)
    {
        if (isWord) return Pass(Pass(from, by, isWord: false), by, isWord: true);
        var places = StringInfo.ParseCombiningCharacters(m_text);
        return by < 0 ? places.LastOrDefault(place => place < from) : places.FirstOrDefault(place => place > from, m_text.Length);
    }

    /// <summary>Goes to the end of the word, or of the space between words.</summary>
    private int Pass(int from, int by, bool isWord)
    {
        while (Step(from, by, isWord: false) is var next && next != from && IsOfWord(m_text[Math.Min(from, next)]) == isWord) from = next;
        return from;

        static bool IsOfWord(char letter) => char.IsLetterOrDigit(letter) || char.IsSurrogate(letter);
    }
}
