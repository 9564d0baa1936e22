using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A portrait to choose, with the stats that wearing it raises.</summary>
public sealed class UIItemThumbnail : UIReuseScrollViewCell<THUMBNAIL_DATA>
{
    public ProfileImage profile;

    /// <summary>The whole cell, which is raised while the portrait is chosen.</summary>
    public Rect rectLayout;

    /// <summary>One for each stat that a portrait can raise.</summary>
    public UILabelDesc[] txtStat = [];

    /// <summary>Marks the portrait that is worn now.</summary>
    public Node objApply;

    /// <summary>Marks a portrait that is not earned yet.</summary>
    public Node objLock;

    /// <summary>Marks the chosen portrait.</summary>
    public Node objSelect;

    /// <summary>Marks a portrait that the player has not looked at yet.</summary>
    public Node objNew;

    /// <summary>Whether the portrait is shown as a reward, without marks.</summary>
    public bool isRewardView;

    /// <summary>Tells whether a portrait is the chosen one on this screen. The grid sets it for each cell.</summary>
    public Func<THUMBNAIL_DATA, bool>? IsSelected;
    public Action<THUMBNAIL_DATA>? fncClick;

    public override void ResetData()
    {
        profile.SetProfile(PLAY_DATA.ins.dataProfilePilot.GetThumb(m_Data.Resource), isThumnail: true);
        for (int i = 0; i < txtStat.Length; i++)
            ShowStat(txtStat[i], m_Data.StatCode.ElementAtOrDefault(i), m_Data.StatValue.ElementAtOrDefault(i));
        string id = $"{m_Data.Id}";
        var hub = NetworkManager.ins;
        objApply.SetActive(!isRewardView && hub.userData.Thumbnail == id);
        objLock.SetActive(!isRewardView && !hub.userData.ThumbnailList.Contains(id));
        objNew.SetActive(!isRewardView && hub.newThumbnail.ContainsKey(id));
        CheckSelected(!isRewardView && IsSelected?.Invoke(m_Data) == true);
    }

    public void CheckSelected(bool isSelect)
    {
        objSelect.SetActive(isSelect);
        rectLayout.Anchored = new Vector2(0, isSelect ? Raised : 0);
    }

    public void ClickThumbnail() => fncClick?.Invoke(m_Data);

    const float Raised = 10;

    static void ShowStat(UILabelDesc row, StatCode code, int value)
    {
        row.SetActive(code != StatCode.NONE);
        if (code == StatCode.NONE)
            return;
        row.txtDesc.Value = PLAY_DATA.ins.strStatOption.strdic.GetValueOrDefault($"{code}")?.Value ?? "";
        // Hundredths of a percent.
        row.txt.Value = $"{value * 0.01m:0.##}%";
    }
}
