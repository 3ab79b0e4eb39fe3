namespace MORV.Art;

internal static class Program
{
    private static int Main() => 0;
}
