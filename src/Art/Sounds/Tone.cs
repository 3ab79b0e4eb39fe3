namespace MORV.Art.Sounds;

/// <summary>Converts names of tones: "A4" is 440 hertz and number 69.</summary>
internal static class Tone
{
    private const string Letters = "C D EF G A B";

    public static int Number(string name)
    {
        var letter = name.Length < 2 ? -1 : Letters.IndexOf(name[0]);
        var raised = name.Contains('#') ? 1 : name.Contains('b') ? -1 : 0;
        if (letter < 0 || name[0] == ' ' || !int.TryParse(name.AsSpan(raised == 0 ? 1 : 2), out var octave))
            throw new InvalidDataException($"'{name}' isn't a tone; write one like D3, F#4 or Bb2");
        return 12 * (octave + 1) + letter + raised;
    }

    public static double Hertz(string name) => Hertz(Number(name));

    public static double Hertz(int number) => 440 * Math.Pow(2, (number - 69) / 12.0);
}
