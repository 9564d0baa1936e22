namespace Vimra.Game;

/// <summary>A text about a time, for rows that are drawn again and again. It is made anew every five seconds at most.</summary>
public sealed class TimeWords(Func<string> make)
{
    public string Text
    {
        get
        {
            var now = NetworkManager.ins.GetCurrentTime();
            if (now >= until || now < until - Patience)
            {
                text = make();
                until = now + Patience;
            }
            return text;
        }
    }

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);
    string text = "";
    DateTime until;
}
