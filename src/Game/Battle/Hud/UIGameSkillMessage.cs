using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Fires the special skill of the lead ship, and tells its name when there is a show for it.</summary>
public sealed class UIGameSkillMessage : Component
{
    public Node obj;
    public Node tran;
    public Node objSpecial;
    public Animator aniSpecial;
    public Image imgSpecial;
    public Text txtSpecialName;
    public Text txtSpecialComment;
    public Node objBonus;
    public Animator aniBonus;
    public Image imgBonus;
    public Text txtBonusName;
    public Text txtBonusComment;
    public Node objTag;
    public Node objPilotCutIn;
    public Animator aniPilotCutIn;
    public SpriteImageLoader imgLoaderPilot;
    public Node objLock;

    /// <summary>A second skill that goes with the next one; -1 for none.</summary>
    [Fresh]
    public int idxBonus = -1;

    [ToBuild]
    public void Init() { }

    /// <summary>Fires a skill of the lead ship at once.</summary>
    [ToBuild]
    public void ShowPilotCutIn(int shipId, int idx, FieldShip? valueShip, bool isSpecial) { }

    [ToBuild]
    public void End() { }

    /// <summary>Fires the skill that waits, if there is one.</summary>
    [ToBuild]
    public void SkillShot() { }

    /// <summary>Forgets the skill that waits, and ends the show.</summary>
    [ToBuild]
    public void Cancel() { }

    [ToBuild]
    public void SetSpecialBtnReset() { }

    [ToBuild]
    public void ShowTag(int idx) { }
}
