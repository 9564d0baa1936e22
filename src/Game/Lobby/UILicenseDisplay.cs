using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The pilot licences of one side or of both, as small marks.</summary>
public sealed class UILicenseDisplay : Component
{
    public SideType sideType = SideType.All;

    /// <summary>Whether only the licences that can be earned now are shown.</summary>
    public bool showsOnlyEarnable;

    /// <summary>The first mark, from which the others are copied.</summary>
    public UILicenseDisplayItem item;

    /// <summary>Updates the marks, and returns whether a licence can be earned now.</summary>
    public bool SetData()
    {
        if (list.Count == 0)
            list.Add(item);
        bool isAnyEarnable = false;
        int count = 0;
        foreach (var licence in PLAY_DATA.ins.dataLicenseData.list)
        {
            if (sideType != SideType.All && licence.SideType != sideType)
                continue;
            if (count == list.Count)
                list.Add(item.Node.Copy(Node).Get<UILicenseDisplayItem>()!);
            var mark = list[count++];
            bool isEarnable = mark.SetData(licence);
            mark.SetActive(isEarnable || !showsOnlyEarnable);
            isAnyEarnable |= isEarnable;
        }
        for (int i = count; i < list.Count; i++)
            list[i].SetActive(false);
        return isAnyEarnable;
    }

    // The marks made so far. Those that aren't needed now are hidden.
    readonly List<UILicenseDisplayItem> list = [];
}

/// <summary>The mark of a licence, faint until it can be earned.</summary>
public sealed class UILicenseDisplayItem : Component
{
    public Image imgEra;

    /// <summary>Shown if the licence can be earned now.</summary>
    public Node objSelect;

    /// <returns>Whether the licence can be earned now.</returns>
    public bool SetData(LICENSE_DATA licence)
    {
        bool isEarnable = licence.IsEarnable;
        imgEra.Sprite = LobbyManager.ins.uiSprites.GetLicenceIcon(licence);
        imgEra.Alpha = licence.IsHeld || isEarnable ? 1 : ClosedAlpha;
        objSelect.SetActive(isEarnable);
        return isEarnable;
    }

    const float ClosedAlpha = 0.5f;
}
