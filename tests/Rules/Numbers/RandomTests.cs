namespace MORV.Tests;

public sealed class RandomTests
{
    [Fact]
    public void The_default_generator_matches_the_standard_Mersenne_Twister()
    {
        var twister = new MersenneTwister(5489);

        Assert.Equal(9981545732273789042, Enumerable.Range(0, 10000).Select(_ => twister.extract_number()).ToList()[^1]);
    }

    [Theory]
    [InlineData(0, new[] { 70, 79, 17, 18, 40 })]
    [InlineData(12345, new[] { 98, 97, 85, 34, 76 })]
    [InlineData(-1, new[] { 96, 56, 43, 38, 46 })] // sign-extended
    public void A_seed_gives_the_same_draws_for_ever(int seed, int[] draws)
    {
        var random = new RNGContainer(seed);

        Assert.Equal(draws, draws.Select(_ => random.Next(0, 100)));
    }

    [Theory]
    [InlineData(0, new[] { 1559595546, 1755192844, 1649316166 })]
    [InlineData(-5, new[] { 726643700, 610783965, 564707973 })]
    public void The_generator_for_decks_gives_the_same_draws_for_ever(int seed, int[] draws)
    {
        var random = new SubtractiveRandom(seed);

        Assert.Equal(draws, draws.Select(_ => random.Next()));
    }

    [Fact]
    public void Seed_and_count_are_the_whole_state()
    {
        var random = new ConsistentRandom(7);
        random.NextBool();
        random.NextDouble();
        random.PercentChance(100);
        random.Next(0, 1);
        random.Next(5, 5); // an empty range takes no draw

        Assert.Equal(4u, random.UseCount);
        Assert.Equal(new ConsistentRandom(7, 4).Next(), random.Next());
    }

    [Fact]
    public void Shuffles_start_at_the_end()
    {
        List<int> augments = [0, 1, 2, 3, 4], deck = [1, 2, 3, 4, 5];

        augments.Shuffle(new ConsistentRandom(0));
        deck.Shuffle(new SubtractiveRandom(1234));

        Assert.Equal([1, 4, 2, 3, 0], augments);
        Assert.Equal([3, 5, 1, 4, 2], deck);
    }

    [Fact]
    public void Hashes_that_are_stored_never_change()
    {
        Assert.Equal(193485963, HashAlgorithms.DJBHash("abc"));
        Assert.Equal(1635866907, HashAlgorithms.APHash("abc"));
        Assert.Equal(18131988, HashAlgorithms.ELFHash("hello world"));
        Assert.Equal(0xCA6598D0, CRC.CalcCRC32("abc"));
        Assert.Equal(0x2DFD2D88u, CRC.CalcCRC32("123456789"u8));
        Assert.Equal(0xCBF43926, (uint)tid.Of("123456789"));
    }
}
