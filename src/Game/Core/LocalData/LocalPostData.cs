namespace Vimra.Game;

/// <summary>Whether the mail box has been opened today.</summary>
public sealed class LocalPostData
{
    public DateTime resetAlramTime;

    public bool IsAlram() => !PLAY_DATA.ins.IsSameDay(resetAlramTime, NetworkManager.ins.GetCurrentTime());

    public void Save()
    {
        if (IsAlram())
            resetAlramTime = NetworkManager.ins.GetCurrentTime();
    }
}
