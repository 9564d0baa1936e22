/*
 * Loads a few licences and the stages that belong to them, then checks the lookups by stage, by
 * side and by licence. LoadLicences supplies the rows for the first two tests, while the last one
 * writes its own table.
 */
namespace Vimra.Game.Tests;

/// <summary>The tables of licences and of the stages that earn them.</summary>
public sealed class LicenceTableTests : TableTest
{
    /// <summary>
    /// One stage stands in two licences: the light side waits for its clear, the dark side for its
    /// opening. A lookup that ignored the kind of condition would find a licence for the dark side
    /// too.
    /// </summary>
    const int Opener = 111005;

    // Licences, by their conditions
    const int ForAll = 1;
    const int ForClear = 2;
    const int ForOpening = 12;

    LICENSE_DATA_LIST LoadLicences()
    {
        Tables["LicenseData"] = $"""
            Id,SideType,EraType,Condition1,Value1,Condition2,Value2
            {ForAll},1,1,,,,
            {ForClear},1,2,AccountLv,12,StageClear,{Opener}
            {ForOpening},2,2,StageOpen,{Opener},,
            """;
        return Load<LICENSE_DATA_LIST>();
    }

    [Theory]
    [InlineData(SideType.LightSide, ForClear)]
    [InlineData(SideType.DarkSide, null)]
    [InlineData(SideType.All, null)]
    public void A_licence_is_found_by_the_stage_whose_clear_it_waits_for(SideType side, int? licence) =>
        Assert.Equal(licence, LoadLicences().GetData(side, $"{Opener}", UNLOCK_CONTENS_CODE.StageClear)?.Id);

    /// <summary>
    /// The light side also has a licence in era 1 and the dark side one in era 2, so both side and
    /// era matter.
    /// </summary>
    [Fact]
    public void The_late_licence_of_the_light_side_is_the_one_that_statistics_tell_of() =>
        Assert.Equal(ForClear, LoadLicences().m_FTUEData?.Id);

    /// <summary>
    /// A licence without stages gives 0 and no exception.
    /// </summary>
    [Theory]
    [InlineData(ForClear, 50202)]
    [InlineData(3, 0)] // it has no stages
    public void The_last_stage_of_a_licence_earns_it(int licence, int stage)
    {
        Tables["LicenseStageData"] = TableOf($"Id=50201 LicenseID={ForClear}", $"Id=50202 LicenseID={ForClear}");
        Assert.Equal(stage, Load<LICENSE_STAGE_DATA_LIST>().GetLastRecordID(licence));
    }
}
