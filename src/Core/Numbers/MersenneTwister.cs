/// <summary>The 64-bit Mersenne Twister, MT19937-64.</summary>
public sealed class MersenneTwister
{
    private const int N = 312, M = 156;
    private const ulong A = 0xB5026F5AA96619E9, F = 6364136223846793005, LOWER_MASK = 0x7FFFFFFF;

    private readonly ulong[] m_state = new ulong[N];
    private int m_index;

    public MersenneTwister(ulong seed) => seed_mt(seed);

    public void seed_mt(ulong seed)
    {
        m_state[0] = seed;
        for (var i = 1; i < N; i++)
            m_state[i] = F * (m_state[i - 1] ^ (m_state[i - 1] >> 62)) + (ulong)i;
        m_index = N;
    }

    public ulong extract_number()
    {
        if (m_index >= N)
            twist();
        var y = m_state[m_index++];
        y ^= (y >> 29) & 0x5555555555555555;
        y ^= (y << 17) & 0x71D67FFFEDA60000;
        y ^= (y << 37) & 0xFFF7EEE000000000;
        return y ^ (y >> 43);
    }

    /// <summary>Replaces the state, once all of it has been used.</summary>
    public void twist()
    {
        for (var i = 0; i < N; i++)
        {
            var x = (m_state[i] & ~LOWER_MASK) | (m_state[(i + 1) % N] & LOWER_MASK);
            m_state[i] = m_state[(i + M) % N] ^ (x >> 1) ^ ((x & 1) * A);
        }
        m_index = 0;
    }
}
