namespace Vimra.Play;

/// <summary>Lets the steps of a run be joined with others.</summary>
static class Steps
{
    public static IEnumerable<bool> AsSteps(this IEnumerator<bool> steps)
    {
        while (steps.MoveNext())
            yield return steps.Current;
    }
}
