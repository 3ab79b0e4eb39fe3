/// <summary>PERF: searches that pass an argument on to the test. A static lambda then suffices, which allocates nothing.</summary>
public static class ListSearch
{
    public static int FindIndex<T, TArgument>(this List<T> list, TArgument argument, Func<T, TArgument, bool> test)
    {
        for (var i = 0; i < list.Count; i++)
        {
            if (test(list[i], argument))
                return i;
        }
        return -1;
    }

    public static T? Find<T, TArgument>(this List<T> list, TArgument argument, Func<T, TArgument, bool> test) where T : class =>
        list.FindIndex(argument, test) is >= 0 and var index ? list[index] : null;

    public static int Count<T, TArgument>(this List<T> list, TArgument argument, Func<T, TArgument, bool> test)
    {
        var count = 0;
        foreach (var item in list)
        {
            if (test(item, argument))
                count++;
        }
        return count;
    }
}
