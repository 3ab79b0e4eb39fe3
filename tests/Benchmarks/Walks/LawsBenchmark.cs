namespace MORV.Tests;

/// <summary>Tests each sample of <c>./test shots</c> against all laws, with new seeds each time, and prints every breach.</summary>
public sealed class LawsBenchmark : IBenchmark
{
    public void Run()
    {
        var breaches = 0;
        foreach (var sample in Picked.From<IShot>(typeof(IShot).Assembly))
        {
            var seed = Random.Shared.Next();
            foreach (var breach in LawTrial.Run(sample, seed))
            {
                breaches++;
                Console.WriteLine($"{sample.GetType().Name}, seed {seed}: {breach}");
            }
        }
        Figures.Print("law-breaches", breaches);
    }
}
