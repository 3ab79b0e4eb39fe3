namespace MORV.Tests;

/// <summary>Something that <c>./test bench</c> measures. It is asked for by its class's name, or a piece of it.</summary>
public interface IBenchmark
{
    /// <summary>Tells its figures through <see cref="Figures.Print"/>.</summary>
    void Run();
}
